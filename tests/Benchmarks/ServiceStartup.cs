using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the framework needs to start 20 services that do nothing. It should take at most 50 ms.
/// </summary>
public sealed class ServiceStartup : IBenchmark
{
    const int Count = 20;

    public string Run()
    {
        var types = new List<Type>();
        // Each service needs a type of its own: Empty<int>, Empty<int[]>, Empty<int[][]> and so on.
        for (var argument = typeof(int); types.Count < Count; argument = argument.MakeArrayType())
            types.Add(typeof(Empty<>).MakeGenericType(argument));

        using var world = new World();
        GameFrameworkBootstrapper.ResetStatics();
        var watch = Stopwatch.StartNew();
        var start = new ServiceProvider(types, _includeTestServices: false, _injectStaticDependencies: true)
            .InitServicesAsync();
        while (!start.IsCompleted)
            world.Step(0);
        start.GetAwaiter().GetResult();
        return $"{watch.Elapsed.TotalMilliseconds:0.0} ms for {Count} empty services";
    }

    [TestService]
    sealed class Empty<T> : IServiceStandard
    {
        public void InitEssentials() { }

        public void InitFinal() { }
    }
}
