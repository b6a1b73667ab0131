namespace Korvu.Records.Calls;

/// <param name="DisplayName">Null until the player has chosen a name.</param>
public sealed record Account(string PlayerId, string? DisplayName);
