namespace Korvu.Records.Calls;

/// <summary>A friend or a friend request.</summary>
/// <param name="Tags">
/// One word: "Accepted" for a friend, "Requester" if the other player sent the request, "Requestee" if the other
/// player received it.
/// </param>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
