namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's statistics under these names; those never set are left out.</summary>
public sealed record GetStatistics(IReadOnlyList<string> Names) : ICall<List<Statistic>>;
