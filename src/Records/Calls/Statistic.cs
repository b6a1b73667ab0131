namespace Korvu.Records.Calls;

/// <summary>A number that the server stores for a player, such as the amount of currency spent.</summary>
/// <param name="Version">Always 0.</param>
public sealed record Statistic(string Name, int Value, int Version);
