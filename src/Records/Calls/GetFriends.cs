namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's friends and unanswered friend requests.</summary>
public sealed record GetFriends : ICall<List<FriendEntry>>;
