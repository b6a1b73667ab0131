/*
 * Checks how ServiceProvider starts services: in which order, what it fills into their fields, and
 * how failures surface. Start creates a provider for the given classes and returns its startup
 * task; the StepUntil helpers then run frames of the world until that task ends. The small
 * services at the end write to a shared log, fail, or wait for a task that the test completes. The
 * provider's state is static, so it is reset before and after each test.
 */
using System.Collections;
using Korvu.Engine.Scenes;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Services;

public sealed class ServiceProviderTests : IDisposable
{
    /// <summary>
    /// Static, because the provider creates the services and a test cannot hand them a list. This
    /// relies on tests running one after the other, and on the constructor clearing the list.
    /// </summary>
    static readonly List<string> log = [];
    readonly World world = new();

    public ServiceProviderTests()
    {
        log.Clear();
        GameFrameworkBootstrapper.ResetStatics();
    }

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        world.Dispose();
    }

    [Fact]
    public void DependsOn_fills_fields_before_a_service_starts_and_Inject_fills_them_after_all_services_have_started()
    {
        var start = Start(typeof(Shop), typeof(Server), typeof(Panels));
        // Registered while the server still waits for its next frame, so the callback has to be
        // kept until the server is up.
        Service.OnInitialised<IServer>(server => log.Add($"found {server.GetType().Name}"));
        StepUntilSuccess(start);
        // The panels may start before or after the server.
        Assert.Equal(["Server starts", "Server is up", "found Server", "Shop has Server", "Shop ends with Panels"],
            log.Where(line => line != "Panels start"));
        // Leaving out the last line, which Shop writes, proves that the panels had started before
        // Shop's final step.
        Assert.Contains("Panels start", log[..^1]);
        // Injection also reaches static fields and gives them the same instance that Get returns.
        Assert.Same(Service.Get<Server>(), StaticClass.Server);
    }

    [Fact]
    public void Only_started_services_can_be_found()
    {
        // Before a provider exists, the error says just that; later, it names the class that was
        // not found. TryGet returns null instead of throwing.
        Assert.Equal("No service provider has yet been created", GetErrorMessage(() => Service.Get<Shop>()));
        Assert.Null(Service.TryGet<Shop>());
        StepUntilSuccess(Start(typeof(Shop), typeof(Server), typeof(Panels)));
        Assert.Same(Service.Get<Server>(), Service.Get<IServer>());
        // This is the order of the list given to Start, not the starting order, in which Server
        // comes before Shop.
        Assert.Equal([typeof(Shop), typeof(Server), typeof(Panels)],
            Service.GetAll<IService>().Select(service => service.GetType()));
        Assert.Equal($"No initialised service found of type {typeof(ServiceWithFailingTask).FullName}",
            GetErrorMessage(() => Service.Get<ServiceWithFailingTask>()));
    }

    [Fact]
    public void OnInitialised_waits_for_the_last_of_several_services_with_the_same_interface()
    {
        var pendingWork = new TaskCompletionSource();
        // Has to be set before Start, because the service returns this task when the provider
        // calls InitEssentials.
        ProgressService.Work = pendingWork.Task;
        var start = Start(typeof(Server), typeof(ProgressService));
        Service.OnInitialised<IServiceLoadingMessage>(service => log.Add($"found {service.GetType().Name}"));
        while (!ServiceProvider.ServiceFullyInitialised<Server>())
            world.RunFrame(0.01f);
        // Server is ready and has the interface too, but ProgressService still waits, so no
        // callback may have run yet.
        Assert.DoesNotContain(log, line => line.StartsWith("found"));
        pendingWork.SetResult();
        StepUntilSuccess(start);
        Assert.Equal("found ProgressService", log[^1]);
    }

    [Fact]
    public void A_circular_dependency_is_reported_with_all_its_services()
    {
        // Panels is not part of the circle and must not be named; only the services that wait for
        // each other are listed.
        Assert.Equal(
            "ServiceProvider@ Circular dependency detected. Unable to initialise services: Hen, Egg\n"
            + "Hen is waiting on Egg\nEgg is waiting on Hen",
            StartAndGetError(typeof(Panels), typeof(Hen), typeof(Egg)).Message);
    }

    /// <summary>
    /// Server is a test service in this assembly, but it is not in the given list, so Shop waits
    /// for it in vain.
    /// </summary>
    [Fact]
    public void A_missing_dependency_is_reported() =>
        Assert.EndsWith("Shop is waiting on Server", StartAndGetError(typeof(Shop), typeof(Panels)).Message);

    [Theory]
    [InlineData(typeof(ServiceWithFailingTask))]
    [InlineData(typeof(BrokenRoutine))]
    public void A_service_that_fails_while_starting_stops_the_startup(Type service)
    {
        var error = StartAndGetError(service);
        // The message holds both the name of the service and the cause, whether a task or a
        // coroutine failed.
        Assert.Contains($"{service.Name} could not start", error.Message);
        Assert.Contains("no power", error.Message);
    }

    /// <summary>
    /// The message must be exactly that of the thrown exception, so it reaches the caller without a
    /// wrapper that has its own text.
    /// </summary>
    [Fact]
    public void An_exception_in_the_constructor_of_a_service_stops_the_startup() =>
        Assert.Equal("no parts", StartAndGetError(typeof(BrokenConstructor)).Message);

    [Fact]
    public void A_service_field_that_is_readonly_stops_the_startup() => Assert.Equal(
        $"Injectable field panels on {typeof(ReadonlyField).FullName} cannot be readonly",
        StartAndGetError(typeof(Panels), typeof(ReadonlyField)).Message);

    [Fact]
    public void Services_in_excluded_assemblies_are_not_started()
    {
        // The pattern is in lower case and the assembly is named Korvu.Framework.Tests, so case
        // must not matter. The exclusion also wins over a template in ServicePrefabs.
        var settings = new GameSettings
        {
            ServicePrefabs = [ServicePrefab.Create<Ticker>(ticker => ticker.ValueFromTemplate = 5)],
            ExcludeAssemblies = [new("framework\\.tests", UseRegex: true)],
        };
        StepUntilSuccess(new ServiceProvider(settings, _injectStaticDependencies: false).InitServicesAsync());
        Assert.Empty(Service.GetAll<IService>());
    }

    [Fact]
    public void A_component_service_is_created_from_its_template_and_stays_when_scenes_change()
    {
        var settings = new GameSettings
        {
            ServicePrefabs = [ServicePrefab.Create<Ticker>(ticker => ticker.ValueFromTemplate = 5)],
        };
        // Static injection is on although there is no Server. StaticClass does not get in the way,
        // because it is marked as a test service and those are not requested here.
        StepUntilSuccess(new ServiceProvider(settings, _injectStaticDependencies: true).InitServicesAsync());
        var ticker = Service.Get<Ticker>();
        // The 5 is set by the template's setup action, so the service was made from that template.
        Assert.Equal(5, ticker.ValueFromTemplate);
        Assert.Equal("Ticker", ticker.Object.Name);
        Assert.Equal("Quorvell.ServiceProvider", ticker.Object.Parent!.Name);
        Assert.Same(world.PersistentScene, ticker.Object.Scene);
    }

    /// <summary>
    /// Empty settings hold no template to create the component from, so startup must fail with a
    /// message that names the class.
    /// </summary>
    [Fact]
    public void A_component_service_without_a_template_stops_the_startup() =>
        Assert.Contains("Ticker is a component-based service",
            GetError(new ServiceProvider(new GameSettings(), _injectStaticDependencies: true).InitServicesAsync())
                .Message);

    [Fact]
    public void Progress_is_the_average_of_all_services_that_report_progress_and_unfinished_ones_show_a_message()
    {
        Assert.Equal(0, ServiceProvider.PercentLoaded);
        var pendingWork = new TaskCompletionSource();
        ProgressService.Work = pendingWork.Task;
        // Panels reports no progress and must not count. If it did once started, the average would
        // be (1 + 0.5 + 1) / 3, about 0.83, instead of (1 + 0.5) / 2 = 0.75.
        var start = Start(typeof(ProgressService), typeof(CompletedProgressService), typeof(Panels));
        // On a busy machine, the services need several frames to start.
        for (var i = 0; i < 100 && ServiceProvider.PercentLoaded < 0.75f; i++)
            world.RunFrame(0);
        // CompletedProgressService has started and counts as 1, while ProgressService still reports 0.5.
        Assert.Equal(0.75f, ServiceProvider.PercentLoaded);
        // CompletedProgressService inherits the same message, so a single line proves that
        // finished services are left out.
        Assert.Equal($"Counting cards{Environment.NewLine}", ServiceProvider.LoadingServicesMessage);
        pendingWork.SetResult();
        StepUntilSuccess(start);
        // PercentComplete still returns 0.5, but a service that has finished starting counts as 1.
        Assert.Equal(1, ServiceProvider.PercentLoaded);
        Assert.Equal("", ServiceProvider.LoadingServicesMessage);
    }

    static string GetErrorMessage(Action action) => Assert.Throws<InvalidOperationException>(action).Message;

    /// <summary>
    /// Only the given classes take part, so a test can leave out a dependency or add a broken
    /// service. The task may still be running on return and then needs frames to go on.
    /// </summary>
    static Task Start(params Type[] services)
    {
        // Injecting services into static classes fails without the Server, which StaticClass (below) needs.
        var hasServer = services.Contains(typeof(Server));
        return new ServiceProvider(services, _includeTestServices: true,
            _injectStaticDependencies: hasServer).InitServicesAsync();
    }

    Exception StartAndGetError(params Type[] services) => GetError(Start(services));

    /// <summary>
    /// For a startup that has to fail. It must fail with exactly one exception, which is returned
    /// without the AggregateException around it.
    /// </summary>
    Exception GetError(Task start)
    {
        StepUntilComplete(start);
        return Assert.Single(start.Exception!.InnerExceptions);
    }

    void StepUntilSuccess(Task start)
    {
        StepUntilComplete(start);
        // The exception becomes the message of the failed test. A startup that is still running
        // after the last frame fails here too.
        Assert.True(start.IsCompletedSuccessfully, start.Exception?.ToString());
    }

    /// <summary>
    /// Code that waits for the next frame goes on only when the world runs one. The limit of 100
    /// frames, or 1 second of world time, keeps a startup that hangs from blocking the test run.
    /// </summary>
    void StepUntilComplete(Task start)
    {
        for (var frame = 0; frame < 100 && !start.IsCompleted; frame++)
            world.RunFrame(0.01f);
    }

    interface IServer;

    [TestService]
    [Inject(typeof(Server))]
    static class StaticClass
    {
        /// <summary>
        /// Stays null until the provider fills it after all services have started. An injected
        /// field must not be readonly.
        /// </summary>
        internal static Server? Server = null;
    }

    [TestService]
    sealed class Server : IServiceAsync, IServer
    {
        public string? EssentialsLoadingMessage => null;

        public string? FinalLoadingMessage => null;

        public async Task InitEssentials()
        {
            log.Add("Server starts");
            // Spreads the start over two frames. A provider that did not wait for the server would
            // let Shop start between the two log lines.
            await World.Current.MainThread.NextFrame();
            log.Add("Server is up");
        }

        public Task InitFinal() => Task.CompletedTask;
    }

    [TestService]
    sealed class Panels : IServiceStandard
    {
        public void InitEssentials() => log.Add("Panels start");

        public void InitFinal() { }
    }

    [TestService]
    [DependsOn(typeof(Server))]
    [Inject(typeof(Panels))]
    sealed class Shop : IServiceStandard
    {
        Server? server = null;
        Panels? panels = null;

        /// <summary>
        /// The server is filled in by now, while panels is still null and adds nothing: the line is
        /// "Shop has Server", not "Shop has ServerPanels".
        /// </summary>
        public void InitEssentials() => log.Add($"Shop has {server?.GetType().Name}{panels?.GetType().Name}");

        public void InitFinal() => log.Add($"Shop ends with {panels?.GetType().Name}");
    }

    /// <summary>
    /// Hen and Egg depend on each other, so neither can be the first to start.
    /// </summary>
    [TestService]
    [DependsOn(typeof(Egg))]
    sealed class Hen : IService;

    [TestService]
    [DependsOn(typeof(Hen))]
    sealed class Egg : IService;

    [TestService]
    sealed class ServiceWithFailingTask : IServiceAsync
    {
        public string? EssentialsLoadingMessage => null;

        public string? FinalLoadingMessage => null;

        public async Task InitEssentials()
        {
            // The failure comes in a later frame, after the call has returned its task, so the
            // provider has to watch the task itself.
            await World.Current.MainThread.NextFrame();
            throw new IOException("no power");
        }

        public Task InitFinal() => Task.CompletedTask;
    }

    [TestService]
    sealed class BrokenRoutine : IServiceCoroutine
    {
        public string? EssentialsLoadingMessage => null;

        public string? FinalLoadingMessage => null;

        public IEnumerator InitEssentials()
        {
            // An iterator runs no code before the first MoveNext. That call stops here, and the
            // second one throws.
            yield return null;
            throw new IOException("no power");
        }

        /// <summary>
        /// An empty sequence, so the final step ends at once.
        /// </summary>
        public IEnumerator InitFinal() => Array.Empty<object>().GetEnumerator();
    }

    [TestService]
    sealed class BrokenConstructor : IService
    {
        public BrokenConstructor() => throw new IOException("no parts");
    }

    [TestService]
    [Inject(typeof(Panels))]
    sealed class ReadonlyField : IService
    {
        /// <summary>
        /// Panels is available in the test, so readonly is the only reason to refuse this field.
        /// </summary>
        readonly Panels? panels = null;

        public override string ToString() => $"{panels}";
    }

    [TestService]
    class ProgressService : IServiceAsync, ILoadingScreenService
    {
        /// <summary>
        /// Decides how long the service takes to start. A test keeps the task pending to look at
        /// the provider halfway and completes it to let the startup end.
        /// </summary>
        internal static Task Work = Task.CompletedTask;

        public string? EssentialsLoadingMessage => "Counting cards";

        public string? FinalLoadingMessage => null;

        public string? LoadingScreenMessage => null;

        /// <summary>
        /// Fixed, even after the start, so a total of 1 can only come from the way the provider
        /// counts finished services.
        /// </summary>
        public float PercentComplete => 0.5f;

        public virtual Task InitEssentials() => Work;

        public Task InitFinal() => Task.CompletedTask;
    }

    [TestService]
    sealed class CompletedProgressService : ProgressService
    {
        /// <summary>
        /// Finishes at once, even while the Work of the base class is pending, so one service is
        /// done and the other is not.
        /// </summary>
        public override Task InitEssentials() => Task.CompletedTask;
    }
}
