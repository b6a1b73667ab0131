/*
 * Takes the services from a list of types to a running state. InitServicesAsync creates all
 * instances first, then InitServiceEssentials keeps starting those whose dependencies are in
 * initCompleteServices, and only afterwards come the Inject fields and InitServiceFinals.
 * StartInit reduces the kinds of service to one result: a task for work to wait for, or null for
 * work already done. Tasks go into essentialsLoadingServices or finalLoadingServices, which also
 * supply the loading messages and the trace.
 */
using System.Reflection;

namespace Quorvell.GameFramework;

// Runs InitEssentials of each service when its dependencies have completed theirs. Then runs InitFinal of all services
// in parallel.
public sealed partial class ServiceProvider
{
    /// <summary>
    /// NonPublic admits private constructors, and DoNotWrapExceptions lets a constructor's own
    /// exception through instead of a TargetInvocationException.
    /// </summary>
    const BindingFlags ConstructorFlags =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;

    readonly LoadingServicesCollection essentialsLoadingServices = new();
    readonly LoadingServicesCollection finalLoadingServices = new();

    /// <summary>
    /// Raised when the service is registered and its DependsOn fields are set, just before
    /// InitEssentials. The event is static, so subscribers stay when another provider takes over.
    /// </summary>
    public static event Action<IService>? OnServiceInitEssentialsStart;

    public static event Action<IService, float>? OnServiceInitEssentialsComplete;

    public static event Action<IService>? OnServiceInitFinalStart;

    /// <summary>The number is the duration in seconds, or 0 if the service is not asynchronous.</summary>
    public static event Action<IService, float>? OnServiceInitFinalComplete;

    public async Task InitServicesAsync()
    {
        var serviceDataList = serviceTypeSearcher.CreateInitServiceData(includeTestServices, initServiceTypes);
        var typesUsingServices = injectStaticDependencies
            ? serviceTypeSearcher.FindNonServiceTypes(includeTestServices) : [];
        var parent = new SceneObject("Quorvell.ServiceProvider");
        parent.KeepAcrossScenes();
        foreach (var serviceData in serviceDataList)
        {
            services.Add(Create(serviceData, parent));
            await World.Current.MainThread.WaitUntilFrameHasTimeLeft();
        }

        // Zip pairs by position, so services must hold exactly the instances created above, in the
        // order of serviceDataList.
        await InitServiceEssentials(serviceDataList.Zip(services).ToList());
        foreach (var type in typesUsingServices)
            InjectStaticServiceDependencies<DependsOnAttribute>(type);
        allServicesInitialised = true;
        // Callbacks still waiting belong to types under which no service was registered. They are
        // dropped without a call.
        serviceInitialisedCallbacks.Clear();

        // Inject sets no start order. Since every service is registered by now, two services can
        // refer to each other this way, which DependsOn would report as a cycle.
        foreach (var service in services)
            InjectServicesDependencies<InjectAttribute>(service);
        foreach (var type in typesUsingServices)
            InjectStaticServiceDependencies<InjectAttribute>(type);
        await InitServiceFinals();

        if (gameSettings.OutputChromeTraceJsonDump && BuildKind.IsDevelopment)
            StartupTrace.WriteAndClear("chrome-trace.json", essentialsLoadingServices, finalLoadingServices);
    }

    static IService Create(InitServiceData serviceData, SceneObject parent)
    {
        if (serviceData.Prefab is null)
            return (IService)Activator.CreateInstance(serviceData.ServiceType, ConstructorFlags, null, null, null)!;
        var template = serviceData.Prefab();
        var serviceObject = template.Instantiate(parent);
        serviceObject.Name = template.Name;
        return (IService?)serviceObject.Components.FirstOrDefault(serviceData.ServiceType.IsInstanceOfType)
            ?? throw new InvalidOperationException(
                $"{serviceData} service component was not found on service prefab: {template.Name}");
    }

    async Task InitServiceEssentials(List<(InitServiceData Data, IService Service)> pending)
    {
        while (pending.Count > 0 || !essentialsLoadingServices.Empty)
        {
            var startedCount = 0;
            for (var i = 0; i < pending.Count; i++)
            {
                if (!StartIfReady(pending[i]))
                    continue;
                startedCount++;
                // Stepping back makes the loop visit the item that has just moved into this place.
                pending.RemoveAt(i--);
                await World.Current.MainThread.WaitUntilFrameHasTimeLeft();
            }
            var finishedServices = essentialsLoadingServices.PopCompletedInitServices();
            foreach (var service in finishedServices)
                MarkAsInitialised(service);
            // Any progress may have unblocked other services, so the list is checked again without
            // waiting for a frame. If A is listed before B, depends on it and B is not
            // asynchronous, the first pass starts B and the second starts A.
            if (startedCount > 0 || finishedServices.Count > 0)
                continue;
            // Nothing has started, finished or is still loading, so no pending service can become
            // ready any more. Besides a cycle, a dependency that is not among the created services
            // also leads here.
            if (essentialsLoadingServices.Empty)
                ThrowCircularDependencyError(pending.ConvertAll(item => item.Data));
            await World.Current.MainThread.NextFrame();
        }
    }

    bool StartIfReady((InitServiceData Data, IService Service) pendingService)
    {
        var (data, service) = pendingService;
        if (data.Dependencies.Exists(dependency => !HasBeenInitialised(dependency)))
            return false;
        // The order matters: registration makes the service findable even while it is loading, and
        // injection must come before the call so that InitEssentials can use the DependsOn fields.
        RegisterService(service);
        InjectServicesDependencies<DependsOnAttribute>(service);
        CallServiceInitEssentials(service);
        return true;
    }

    /// <summary>
    /// A dependency may be a base class or an interface. The first initialised service of that type
    /// satisfies it.
    /// </summary>
    bool HasBeenInitialised(Type dependency) => initCompleteServices.Any(dependency.IsInstanceOfType);

    void CallServiceInitEssentials(IService service)
    {
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose)
            QVLog.Log("Initialising service: " + service.GetType().Name, nameof(ServiceProvider));
        OnServiceInitEssentialsStart?.Invoke(service);
        if (StartInit(service, isFinal: false) is { } task)
        {
            essentialsLoadingServices.AddService(service, task);
            return;
        }
        // Marked before the event, so that listeners already find the service in the initialised
        // state.
        MarkAsInitialised(service);
        // For asynchronous services, essentialsLoadingServices triggers this event.
        OnServiceInitEssentialsComplete?.Invoke(service, 0);
    }

    void MarkAsInitialised(IService service)
    {
        // Added before the callbacks run, so that they already see the service as initialised. The
        // lookup by type below cannot miss, because RegisterService has stored an entry for the
        // same set of types.
        initCompleteServices.Add(service);
        foreach (var type in GetBaseTypesAndInterfaces(service.GetType()).Prepend(service.GetType()))
            // If services share a base type, only the one that GetService returns may run the callbacks for that type.
            if (serviceLookup[type] == service && serviceInitialisedCallbacks.Remove(type, out var callbacks))
                callbacks.ForEach(callback => callback());
    }

    async Task InitServiceFinals()
    {
        foreach (var service in services)
        {
            OnServiceInitFinalStart?.Invoke(service);
            if (StartInit(service, isFinal: true) is { } task)
                finalLoadingServices.AddService(service, task);
            else
                OnServiceInitFinalComplete?.Invoke(service, 0);
        }
        await finalLoadingServices.WaitUntilAllComplete();
    }

    static Task? StartInit(IService service, bool isFinal)
    {
        try
        {
            // The first matching case wins, so a class with both IServiceAsync and
            // IServiceStandard gets only its asynchronous methods called. A class with just
            // IService has nothing to run and counts as done at once.
            switch (service)
            {
                case IServiceAsync asyncService:
                    return isFinal ? asyncService.InitFinal() : asyncService.InitEssentials();
                case IServiceCoroutine coroutineService:
                    return AwaitCoroutine(
                        isFinal ? coroutineService.InitFinal() : coroutineService.InitEssentials());
                case IServiceStandard standardService when isFinal:
                    standardService.InitFinal();
                    return null;
                case IServiceStandard standardService:
                    standardService.InitEssentials();
                    return null;
                default:
                    return null;
            }
        }
        catch (Exception error)
        {
            // Reached only by what the call itself throws. An exception inside an async method
            // ends up in its task instead.
            QVLog.Error(
                $"Error on {(isFinal ? "InitFinal" : "InitEssentials")} of service {service.GetType().Name}: "
                + $"{error}",
                nameof(ServiceProvider));
            throw;
        }
    }

    static Task AwaitCoroutine(IEnumerator coroutine)
    {
        var completion = MainThread.CreateCompletionSource();
        var routine = GlobalCoroutine.StartGlobalCoroutine(coroutine);
        // A second coroutine waits for the first and passes its end or its error on to the task,
        // so that callers can treat coroutines like asynchronous services.
        GlobalCoroutine.StartGlobalCoroutine(CompleteTaskAfterRoutine());
        return completion.Task;

        IEnumerator CompleteTaskAfterRoutine()
        {
            yield return routine;
            if (routine.Error is null)
                completion.SetResult();
            else
                completion.SetException(routine.Error);
        }
    }

    void ThrowCircularDependencyError(List<InitServiceData> pending)
    {
        var message =
            "ServiceProvider@ Circular dependency detected. Unable to initialise services: "
            + $"{string.Join(", ", pending)}";
        foreach (var serviceData in pending)
        {
            var missingDependencies = serviceData.Dependencies.FindAll(dependency => !HasBeenInitialised(dependency))
                .ConvertAll(dependency => dependency.Name);
            message += $"\n{serviceData} is waiting on "
                + (missingDependencies.Count > 0 ? string.Join(", ", missingDependencies) : "NONE");
        }
        QVLog.Error(message);
        throw new InvalidOperationException(message);
    }
}
