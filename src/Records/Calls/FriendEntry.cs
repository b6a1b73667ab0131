namespace Korvu.Records.Calls;

/// <summary>
/// A friend or a friend request. The tag is Accepted, Requester (the other player has asked) or Requestee (he was
/// asked).
/// </summary>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
