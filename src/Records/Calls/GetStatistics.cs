namespace Korvu.Records.Calls;

/// <summary>
/// Asks for the caller's statistics with these names. The answer omits statistics that were never set.
/// </summary>
public sealed record GetStatistics(IReadOnlyList<string> Names) : ICall<List<Statistic>>;
