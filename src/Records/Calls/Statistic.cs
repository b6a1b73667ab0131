namespace Korvu.Records.Calls;

/// <summary>A named number of a player.</summary>
public sealed record Statistic(string Name, int Value, int Version);
