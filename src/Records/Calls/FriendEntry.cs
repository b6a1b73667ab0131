namespace Korvu.Records.Calls;

/// <summary>A friend or a friend request.</summary>
/// <param name="Tags">
/// One word: "Accepted" for a friend, "Requester" if the other player sent a request, "Requestee" if this player did.
/// </param>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
