namespace Korvu.Records.Backend;

/// <summary>
/// What a player is doing. InGame means in a match. Busy players are in the menus, but cannot be challenged now, for
/// example because they are building a deck.
/// </summary>
public enum FriendGameState { InMenus = 0, InGame = 1, Busy = 2, Offline = 3 }
