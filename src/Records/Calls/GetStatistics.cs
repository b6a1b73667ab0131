namespace Korvu.Records.Calls;

/// <summary>The answer omits statistics that were never set.</summary>
public sealed record GetStatistics(IReadOnlyList<string> Names) : ICall<List<Statistic>>;
