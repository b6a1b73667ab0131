namespace Korvu.Benchmarks;

/// <summary>One measurement. It is run by the name of its class.</summary>
public interface IBenchmark
{
    /// <summary>Runs the measurement and returns the result in words, such as "12.3 ms for 10,000 rows".</summary>
    string Run();
}
