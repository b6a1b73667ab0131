namespace Quorvell.Server;

public enum FriendStatus
{
    NotFriends = 0,
    ConfirmedFriend = 1,

    /// <summary>The player has sent a friend request to the other player.</summary>
    RequestPending = 2,

    RequestReceived = 3,
    Blocked = 4,
}
