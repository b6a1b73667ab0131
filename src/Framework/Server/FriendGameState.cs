namespace Quorvell.Server;

/// <summary>What another player is doing. The numbers are sent to the server.</summary>
public enum FriendGameState
{
    InMenus = 0,
    InGame = 1,
    Busy = 2,
    Offline = 3,
}
