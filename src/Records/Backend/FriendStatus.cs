namespace Korvu.Records.Backend;

/// <summary>The relationship between two players.</summary>
public enum FriendStatus { NotFriends = 0, ConfirmedFriend = 1, RequestPending = 2, RequestReceived = 3, Blocked = 4 }
