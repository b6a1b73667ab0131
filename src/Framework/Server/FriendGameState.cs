namespace Quorvell.Server;

public enum FriendGameState
{
    InMenus = 0,

    /// <summary>In a match.</summary>
    InGame = 1,

    /// <summary>In the menus, but not able to accept a challenge.</summary>
    Busy = 2,

    Offline = 3,
}
