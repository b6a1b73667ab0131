namespace Korvu.Benchmarks;

/// <summary>The command line starts a benchmark by the name of its class.</summary>
public interface IBenchmark
{
    /// <returns>The result in words, such as "12.3 ms for 10,000 rows".</returns>
    string Run();
}
