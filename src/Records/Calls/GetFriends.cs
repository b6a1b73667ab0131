namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's friends, and for the unanswered friend requests to and from the caller.</summary>
public sealed record GetFriends : ICall<List<FriendEntry>>;
