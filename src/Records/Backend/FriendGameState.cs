namespace Korvu.Records.Backend;

/// <summary>What a player is doing.</summary>
public enum FriendGameState { InMenus = 0, InGame = 1, Busy = 2, Offline = 3 }
