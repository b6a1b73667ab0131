using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>The services should start within 50 ms.</summary>
public sealed class ServiceStartup : IBenchmark
{
    const int ServiceCount = 20;

    public string Run()
    {
        var types = new List<Type>();
        // Each service needs a type of its own: EmptyService<int>, EmptyService<int[]> and so on.
        for (var typeArgument = typeof(int); types.Count < ServiceCount; typeArgument = typeArgument.MakeArrayType())
            types.Add(typeof(EmptyService<>).MakeGenericType(typeArgument));

        using var world = new World();
        GameFrameworkBootstrapper.ResetStatics();
        var stopwatch = Stopwatch.StartNew();
        var startTask = new ServiceProvider(types, _includeTestServices: false, _injectStaticDependencies: true)
            .InitServicesAsync();
        while (!startTask.IsCompleted)
            world.RunFrame(realSeconds: 0);
        startTask.GetAwaiter().GetResult();
        return $"{stopwatch.Elapsed.TotalMilliseconds:0.0} ms for {ServiceCount} empty services";
    }

    // The game does not create test services by itself. Run lists the types of this service explicitly.
    [TestService]
    sealed class EmptyService<T> : IServiceStandard
    {
        public void InitEssentials() { }

        public void InitFinal() { }
    }
}
