namespace Quorvell.Server;

/// <summary>Where another player is. The number travels to the server.</summary>
public enum FriendGameState
{
    InMenus = 0,
    InGame = 1,
    Busy = 2,
    Offline = 3,
}
