/*
 * Lists how two players can be related, with NotFriends as default.
 */
namespace Korvu.Records.Backend;

public enum FriendStatus { NotFriends = 0, ConfirmedFriend = 1, RequestPending = 2, RequestReceived = 3, Blocked = 4 }
