using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>
/// What the framework itself adds to the start of the game, cold as the player has it. At most 50 ms.
/// </summary>
public sealed class ServiceStartup : IBenchmark
{
    const int Count = 20;

    public string Run()
    {
        var types = new List<Type>();
        for (var distinct = typeof(int); types.Count < Count; distinct = distinct.MakeArrayType())
            types.Add(typeof(Empty<>).MakeGenericType(distinct));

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
