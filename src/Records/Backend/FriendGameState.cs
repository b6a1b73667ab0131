namespace Korvu.Records.Backend;

/// <summary>InGame means in a match. Busy players are in the menus, but cannot be challenged.</summary>
public enum FriendGameState { InMenus = 0, InGame = 1, Busy = 2, Offline = 3 }
