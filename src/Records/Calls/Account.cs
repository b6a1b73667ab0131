namespace Korvu.Records.Calls;

/// <summary>The public data of a player. The display name is null until he has chosen one.</summary>
public sealed record Account(string PlayerId, string? DisplayName);
