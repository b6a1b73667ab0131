namespace Korvu.Benchmarks;

/// <summary>One measurement; its class name is the name it is run by.</summary>
public interface IBenchmark
{
    /// <summary>Measures and answers with the figure in words, such as "12.3 ms for 10,000 rows".</summary>
    string Run();
}
