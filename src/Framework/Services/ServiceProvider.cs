/*
 * Holds the provider's state and answers queries by type. The static methods work on Instance,
 * which the constructor sets, so the newest provider serves the whole process. InitServicesAsync
 * fills services and, through RegisterService, serviceLookup. A service can be found from its
 * registration on, even while its InitEssentials is still running. Callers that need it
 * initialised use OnInitialised, which keeps their callbacks until MarkAsInitialised runs them.
 */
using System.Reflection;

namespace Quorvell.GameFramework;

/// <summary>Creates all services, initialises them in the right order and finds them by type.</summary>
public sealed partial class ServiceProvider
{
    readonly ServiceTypeSearcher serviceTypeSearcher;
    /// <summary>
    /// The keys are each service's own class and the types from GetBaseTypesAndInterfaces, so one
    /// service can have several entries.
    /// </summary>
    readonly Dictionary<Type, IService> serviceLookup = [];
    readonly List<IService> services = [];

    /// <summary>The services that have completed <c>InitEssentials</c>.</summary>
    readonly HashSet<IService> initCompleteServices = [];

    readonly Dictionary<Type, List<Action>> serviceInitialisedCallbacks = [];
    readonly GameSettings gameSettings;
    /// <summary>
    /// Null means that the service types are found by scanning assemblies. A given list is used as
    /// it is, so includeTestServices then does not affect which services are created.
    /// </summary>
    readonly IReadOnlyList<Type>? initServiceTypes;
    readonly bool includeTestServices;
    readonly bool injectStaticDependencies;

    /// <summary>Whether all services have completed <c>InitEssentials</c>.</summary>
    bool allServicesInitialised;

    public ServiceProvider(GameSettings _gameSettings, bool _injectStaticDependencies)
    {
        gameSettings = _gameSettings;
        injectStaticDependencies = _injectStaticDependencies;
        serviceTypeSearcher = new ServiceTypeSearcher(gameSettings);
        // The lambda reads the static event when a task completes, so listeners that subscribe
        // after construction are reached too.
        essentialsLoadingServices.OnServiceTaskComplete += (service, seconds) =>
            OnServiceInitEssentialsComplete?.Invoke(service, seconds);
        finalLoadingServices.OnServiceTaskComplete += (service, seconds) =>
            OnServiceInitFinalComplete?.Invoke(service, seconds);
        Instance = this;
    }

    public ServiceProvider(
        IEnumerable<Type> _initServiceTypes, bool _includeTestServices, bool _injectStaticDependencies,
        GameSettings? _gameSettings = null)
        : this(_gameSettings ?? new GameSettings(), _injectStaticDependencies)
    {
        // A repeated type would lead to a second instance, which RegisterService rejects with an
        // exception.
        initServiceTypes = _initServiceTypes.Distinct().ToList();
        includeTestServices = _includeTestServices;
    }

    public static bool Ready => Instance is not null;

    public IReadOnlyList<Type> AllGameTypes => serviceTypeSearcher.AllGameTypes;

    /// <summary>The methods that build the root state machine.</summary>
    internal IEnumerable<MethodInfo> FSMBuildMethods => serviceTypeSearcher.FSMBuildMethods;

    internal static ServiceProvider? Instance { get; private set; }

    static ServiceProvider Current =>
        Instance ?? throw new InvalidOperationException("No service provider has yet been created");

    public static T GetService<T>() where T : class => Current.Find<T>() ?? throw CreateNotFoundException(typeof(T));

    /// <summary>
    /// Returns null both without a provider and without a registered service, where GetService
    /// throws.
    /// </summary>
    public static T? TryGetService<T>() where T : class => Instance?.Find<T>();

    public static IService GetService(Type _type) =>
        Current.serviceLookup.GetValueOrDefault(_type) ?? throw CreateNotFoundException(_type);

    public static IService? TryGetService(Type _type) => Instance?.serviceLookup.GetValueOrDefault(_type);

    /// <summary>Includes services that are not initialised yet.</summary>
    public static T[] GetServices<T>() => [.. Current.services.OfType<T>()];

    /// <summary>True as soon as the service has completed <c>InitEssentials</c>.</summary>
    public static bool ServiceFullyInitialised<T>() => ServiceFullyInitialised(typeof(T));

    public static bool ServiceFullyInitialised(Type _type) =>
        TryGetService(_type) is { } service && Instance!.initCompleteServices.Contains(service);

    public static void OnInitialised<T>(Action<T> _callback) where T : class
    {
        var provider = Current;
        // After the first phase nothing runs queued callbacks any more, so a type without a
        // service must fail in GetService here instead of being queued.
        if (provider.allServicesInitialised || ServiceFullyInitialised<T>())
        {
            _callback(GetService<T>());
            return;
        }
        if (!provider.serviceInitialisedCallbacks.TryGetValue(typeof(T), out var callbacks))
            provider.serviceInitialisedCallbacks[typeof(T)] = callbacks = [];
        // The service may not be registered yet, so it is looked up only when the callback runs.
        callbacks.Add(() => _callback(GetService<T>()));
    }

    public static Task<T> OnInitialisedAsync<T>() where T : class
    {
        var source = MainThread.CreateCompletionSource<T>();
        // If the callback runs at once and GetService throws, the exception goes straight to the
        // caller and not into the task.
        OnInitialised<T>(service => source.TrySetResult(service));
        return source.Task;
    }

    public string GetServiceDependenciesString() =>
        ServiceTypeSearcher.DescribeDependencies(initServiceTypes
            ?? serviceTypeSearcher.FindServiceTypes(includeTestServices));

    /// <summary>Removes the provider that an earlier run of the game has left in this process.</summary>
    internal static void Init() => Instance = null;

    static InvalidOperationException CreateNotFoundException(Type type) =>
        new($"No initialised service found of type {type.FullName}");

    T? Find<T>() where T : class
    {
        // The static cache outlives a provider, so its entry counts only if this provider stored
        // it. A miss is not stored, so that a service registered later can still be found.
        if (ServiceCache<T>.Provider == this)
            return ServiceCache<T>.Service;
        if (serviceLookup.GetValueOrDefault(typeof(T)) is not T found)
            return null;
        (ServiceCache<T>.Provider, ServiceCache<T>.Service) = (this, found);
        return found;
    }

    /// <summary>If services share a base type, GetService returns the one that was registered last.</summary>
    void RegisterService(IService service)
    {
        var type = service.GetType();
        // The key of the service's own class must be free. It is also taken if a service derived
        // from this class was registered earlier.
        if (!serviceLookup.TryAdd(type, service))
            throw new InvalidOperationException("Attempt to register same service type twice: " + type.FullName);
        foreach (var baseType in GetBaseTypesAndInterfaces(type))
            serviceLookup[baseType] = service;
    }

    static IEnumerable<Type> GetBaseTypesAndInterfaces(Type type)
    {
        // Leaves out the type itself, which callers handle separately. Types skipped here never
        // become lookup keys, so a query for IServiceAsync, for example, finds nothing.
        var baseType = type.BaseType;
        while (baseType is not null && baseType != typeof(object) && baseType != typeof(EngineObject))
        {
            yield return baseType;
            baseType = baseType.BaseType;
        }
        foreach (var interfaceType in type.GetInterfaces())
            if (interfaceType != typeof(IService) && interfaceType != typeof(IServiceAsync)
                && interfaceType != typeof(IServiceCoroutine))
                yield return interfaceType;
    }

    static class ServiceCache<T> where T : class
    {
        internal static ServiceProvider? Provider;
        internal static T? Service;
    }
}
