namespace Korvu.Records.Calls;

/// <summary>What players may know of one another. The display name is missing until it is chosen.</summary>
public sealed record Account(string PlayerId, string? DisplayName);
