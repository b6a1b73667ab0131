namespace Korvu.Records.Calls;

/// <param name="Tags">
/// One word: "Accepted" for a friend, "Requester" if the other player sent the request, "Requestee" if the other player
/// received it.
/// </param>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
