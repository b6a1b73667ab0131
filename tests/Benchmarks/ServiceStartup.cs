using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>Measures how long 20 services that do nothing need to start. The target is 50 ms.</summary>
public sealed class ServiceStartup : IBenchmark
{
    const int ServiceCount = 20;

    public string Run()
    {
        var types = new List<Type>();
        // Each service needs a type of its own: EmptyService<int>, EmptyService<int[]> and so on.
        for (var argument = typeof(int); types.Count < ServiceCount; argument = argument.MakeArrayType())
            types.Add(typeof(EmptyService<>).MakeGenericType(argument));

        using var world = new World();
        GameFrameworkBootstrapper.ResetStatics();
        var stopwatch = Stopwatch.StartNew();
        var start = new ServiceProvider(types, _includeTestServices: false, _injectStaticDependencies: true)
            .InitServicesAsync();
        while (!start.IsCompleted)
            world.RunFrame(0);
        start.GetAwaiter().GetResult();
        return $"{stopwatch.Elapsed.TotalMilliseconds:0.0} ms for {ServiceCount} empty services";
    }

    [TestService]
    sealed class EmptyService<T> : IServiceStandard
    {
        public void InitEssentials() { }

        public void InitFinal() { }
    }
}
