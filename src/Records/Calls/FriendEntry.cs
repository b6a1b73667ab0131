namespace Korvu.Records.Calls;

/// <summary>One friend, with the tags Accepted, Requester (asked the caller) or Requestee (was asked).</summary>
public sealed record FriendEntry(string PlayerId, string? DisplayName, List<string> Tags);
