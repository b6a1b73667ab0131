namespace Korvu.Records.Backend;

/// <summary>
/// A player's relationship to another player. RequestPending means that the other player has not answered yet.
/// </summary>
public enum FriendStatus { NotFriends = 0, ConfirmedFriend = 1, RequestPending = 2, RequestReceived = 3, Blocked = 4 }
