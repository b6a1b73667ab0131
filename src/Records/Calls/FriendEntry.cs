namespace Korvu.Records.Calls;

/// <summary>
/// A friend or a friend request. The list of tags contains one word: "Accepted" for a friend, "Requester" if the other
/// player has sent the request, or "Requestee" if he has received it.
/// </summary>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
