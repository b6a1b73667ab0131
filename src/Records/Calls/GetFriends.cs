namespace Korvu.Records.Calls;

/// <summary>The reply includes unanswered friend requests.</summary>
public sealed record GetFriends : ICall<List<FriendEntry>>;
