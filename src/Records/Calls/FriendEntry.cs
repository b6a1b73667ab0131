namespace Korvu.Records.Calls;

/// <summary>
/// A friend or a friend request. The tag is Accepted, Requester (the other player has sent the request) or Requestee
/// (the other player has received it).
/// </summary>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
