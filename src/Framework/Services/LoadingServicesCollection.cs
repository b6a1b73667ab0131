using System.Diagnostics;

namespace Quorvell.GameFramework;

/// <summary>The services that are currently running one phase of their initialisation.</summary>
sealed class LoadingServicesCollection
{
    readonly List<RunningTaskServiceData> loadingServices = [];
    int addCounter;

    internal bool Empty => loadingServices.Count == 0;

    internal IEnumerable<IService> Services => loadingServices.Select(running => running.Service);

    /// <summary>The start and the duration of this phase for each completed service.</summary>
    internal List<StartupTrace.Entry> TraceEntries { get; } = [];

    internal event Action<IService, float>? OnServiceTaskComplete;

    internal bool ContainsService(IService _service) => loadingServices.Exists(running => running.Service == _service);

    internal void AddService(IService _service, Task _initServiceTask) => loadingServices.Add(
        new RunningTaskServiceData(_service, _initServiceTask, World.Current.Clock.RealNow,
            ++addCounter, Stopwatch.StartNew()));

    /// <summary>Removes and returns the completed services. If a service has failed, throws its exception.</summary>
    internal List<IService> PopCompletedInitServices()
    {
        var completed = loadingServices.FindAll(running => running.Task.IsCompleted);
        foreach (var (service, task, startTime, index, stopwatch) in completed)
        {
            if (task.IsFaulted)
                throw new AggregateException($"{service.GetType().Name} could not start",
                    task.Exception.InnerExceptions);
            var milliseconds = stopwatch.ElapsedMilliseconds;
            TraceEntries.Add(new StartupTrace.Entry(service.GetType().Name, index, startTime, milliseconds));
            OnServiceTaskComplete?.Invoke(service, milliseconds / 1000f);
        }
        loadingServices.RemoveAll(completed.Contains);
        return completed.ConvertAll(running => running.Service);
    }

    internal async Task WaitUntilAllComplete()
    {
        for (PopCompletedInitServices(); !Empty; PopCompletedInitServices())
            await World.Current.MainThread.NextFrame();
    }

    sealed record RunningTaskServiceData(IService Service, Task Task, double StartTime,
        int AddIndex, Stopwatch Stopwatch);
}
