namespace Korvu.Records.Calls;

/// <summary>Asks for everyone whom the caller is befriended with, has asked or was asked by.</summary>
public sealed record GetFriends : ICall<List<FriendEntry>>;
