namespace Korvu.Records.Calls;

/// <summary>
/// A number that the server stores for a player, such as the amount of currency spent. Its version is always 0.
/// </summary>
public sealed record Statistic(string Name, int Value, int Version);
