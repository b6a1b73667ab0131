namespace Korvu.Benchmarks;

/// <summary>A measurement. The name of its class is its name on the command line.</summary>
public interface IBenchmark
{
    /// <summary>Runs the measurement and returns the result in words, such as "12.3 ms for 10,000 rows".</summary>
    string Run();
}
