namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's friends and open friend requests.</summary>
public sealed record GetFriends : ICall<List<FriendEntry>>;
