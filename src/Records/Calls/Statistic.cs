namespace Korvu.Records.Calls;

/// <summary>One of a player's statistics.</summary>
public sealed record Statistic(string Name, int Value, int Version);
