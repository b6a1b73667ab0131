using System.Reflection;

namespace Quorvell.GameFramework;

// Runs the two phases of initialisation. In the first phase, each service waits for the services that it depends on.
// The second phase runs for all services at the same time.
public sealed partial class ServiceProvider
{
    const BindingFlags ConstructorFlags =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;

    readonly LoadingServicesCollection essentialsLoadingServices = new();
    readonly LoadingServicesCollection finalLoadingServices = new();

    public static event Action<IService>? OnServiceInitEssentialsStart;

    /// <summary>Raised with the duration of the first phase in seconds, or 0 if it was not asynchronous.</summary>
    public static event Action<IService, float>? OnServiceInitEssentialsComplete;

    public static event Action<IService>? OnServiceInitFinalStart;

    /// <summary>Raised with the duration of the second phase in seconds, or 0 if it was not asynchronous.</summary>
    public static event Action<IService, float>? OnServiceInitFinalComplete;

    /// <summary>Creates all services and runs both phases of their initialisation.</summary>
    public async Task InitServicesAsync()
    {
        var descriptions = serviceTypeSearcher.CreateInitServiceData(includeTestServices, initServiceTypes);
        var nonServiceTypes = injectStaticDependencies
            ? serviceTypeSearcher.FindNonServiceTypes(includeTestServices) : [];
        var parent = new SceneObject("Quorvell.ServiceProvider");
        parent.KeepAcrossScenes();
        foreach (var description in descriptions)
        {
            services.Add(Create(description, parent));
            // Creating all services in one frame would freeze the picture.
            await World.Current.MainThread.WaitUntilFrameHasTime();
        }

        await InitServiceEssentials(descriptions.Zip(services).ToList());
        foreach (var type in nonServiceTypes)
            InjectStaticServiceDependencies(type, _dependsOn: true);
        allServicesInitialised = true;
        serviceInitialisedCallbacks.Clear();

        foreach (var service in services)
            InjectServicesDependencies(service, _dependsOn: false);
        foreach (var type in nonServiceTypes)
            InjectStaticServiceDependencies(type, _dependsOn: false);
        await InitServiceFinals();

        if (gameSettings.OutputChromeTraceJsonDump && BuildKind.IsDevelopment)
            StartupTrace.Write("chrome-trace.json", essentialsLoadingServices, finalLoadingServices);
    }

    static IService Create(InitServiceData description, SceneObject parent)
    {
        if (description.Prefab is null)
            return (IService)Activator.CreateInstance(description.ServiceType, ConstructorFlags, null, null, null)!;
        var template = description.Prefab();
        var copy = template.Instantiate(parent);
        copy.Name = template.Name;
        return (IService?)copy.Components.FirstOrDefault(description.ServiceType.IsInstanceOfType)
            ?? throw new InvalidOperationException(
                $"{description} service component was not found on service prefab: {template.Name}");
    }

    async Task InitServiceEssentials(List<(InitServiceData Description, IService Service)> pending)
    {
        while (pending.Count > 0 || !essentialsLoadingServices.Empty)
        {
            var started = 0;
            for (var i = 0; i < pending.Count; i++)
            {
                if (!StartIfReady(pending[i]))
                    continue;
                started++;
                pending.RemoveAt(i--);
                await World.Current.MainThread.WaitUntilFrameHasTime();
            }
            var finishedServices = essentialsLoadingServices.PopCompletedInitServices();
            foreach (var service in finishedServices)
                CompleteEssentials(service);
            if (started > 0 || finishedServices.Count > 0)
                continue;
            if (essentialsLoadingServices.Empty)
                ThrowCircularDependencyError(pending.ConvertAll(item => item.Description));
            await World.Current.MainThread.NextFrame();
        }
    }

    bool StartIfReady((InitServiceData Description, IService Service) item)
    {
        if (item.Description.Dependencies.Exists(dependency => !HasBeenInitialised(dependency)))
            return false;
        RegisterService(item.Service);
        InjectServicesDependencies(item.Service, _dependsOn: true);
        CallServiceInitEssentials(item.Service);
        return true;
    }

    bool HasBeenInitialised(Type dependency) => initCompleteServices.Any(dependency.IsInstanceOfType);

    void CallServiceInitEssentials(IService service)
    {
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose)
            QVLog.Log("Initialising service: " + service.GetType().Name, nameof(ServiceProvider));
        OnServiceInitEssentialsStart?.Invoke(service);
        if (RunPhase(service, isSecondPhase: false) is { } task)
        {
            essentialsLoadingServices.AddService(service, task);
            return;
        }
        CompleteEssentials(service);
        OnServiceInitEssentialsComplete?.Invoke(service, 0);
    }

    void CompleteEssentials(IService service)
    {
        initCompleteServices.Add(service);
        foreach (var type in GetBaseTypesAndInterfaces(service.GetType()).Prepend(service.GetType()))
            // Several services can share a base type. The callbacks for that type run only for the service that
            // GetService returns.
            if (serviceLookup[type] == service && serviceInitialisedCallbacks.Remove(type, out var callbacks))
                callbacks.ForEach(callback => callback());
    }

    async Task InitServiceFinals()
    {
        foreach (var service in services)
        {
            OnServiceInitFinalStart?.Invoke(service);
            if (RunPhase(service, isSecondPhase: true) is { } task)
                finalLoadingServices.AddService(service, task);
            else
                OnServiceInitFinalComplete?.Invoke(service, 0);
        }
        await finalLoadingServices.WaitUntilAllComplete();
    }

    /// <summary>Starts one phase of a service. Returns its task, or null if the service is not asynchronous.</summary>
    static Task? RunPhase(IService service, bool isSecondPhase)
    {
        try
        {
            switch (service)
            {
                case IServiceAsync asyncService:
                    return isSecondPhase ? asyncService.InitFinal() : asyncService.InitEssentials();
                case IServiceCoroutine coroutineService:
                    return AwaitCoroutine(
                        isSecondPhase ? coroutineService.InitFinal() : coroutineService.InitEssentials());
                case IServiceStandard standardService when isSecondPhase:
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
            QVLog.Error(
                $"Error on {(isSecondPhase ? "InitFinal" : "InitEssentials")} of service {service.GetType().Name}: "
                + $"{error}",
                nameof(ServiceProvider));
            throw;
        }
    }

    /// <summary>Runs a coroutine as a task. If the coroutine throws an exception, the task fails with it.</summary>
    static Task AwaitCoroutine(IEnumerator coroutine)
    {
        var completion = MainThread.CreateCompletionSource();
        var routine = GlobalCoroutine.StartGlobalCoroutine(coroutine);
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
        foreach (var service in pending)
        {
            var missing = service.Dependencies.FindAll(dependency => !HasBeenInitialised(dependency))
                .ConvertAll(dependency => dependency.Name);
            message += $"\n{service} is waiting on {(missing.Count > 0 ? string.Join(", ", missing) : "NONE")}";
        }
        QVLog.Error(message);
        throw new InvalidOperationException(message);
    }
}
