/*
 * Tracks services whose start-up tasks are still running. AddService records a task with its
 * timing, and PopCompletedInitServices takes out the finished ones, traces them and raises
 * OnServiceTaskComplete. WaitUntilAllComplete repeats that once per frame until nothing is left.
 */
using System.Diagnostics;

namespace Quorvell.GameFramework;

sealed class LoadingServicesCollection
{
    readonly List<RunningTaskServiceData> loadingServices = [];
    int addCounter;

    internal bool Empty => loadingServices.Count == 0;

    internal IEnumerable<IService> Services => loadingServices.Select(loadingService => loadingService.Service);

    internal List<StartupTrace.Entry> TraceEntries { get; } = [];

    internal event Action<IService, float>? OnServiceTaskComplete;

    internal bool ContainsService(IService _service) =>
        loadingServices.Exists(loadingService => loadingService.Service == _service);

    /// <summary>
    /// The world's clock gives the start time, while the stopwatch measures the duration. The
    /// counter numbers services from 1 in the order they were added.
    /// </summary>
    internal void AddService(IService _service, Task _initServiceTask) => loadingServices.Add(
        new RunningTaskServiceData(_service, _initServiceTask, World.Current.Clock.UnscaledNow,
            ++addCounter, Stopwatch.StartNew()));

    /// <exception cref="AggregateException">A service could not start.</exception>
    internal List<IService> PopCompletedInitServices()
    {
        // Finished services are returned in the order they were added, not the order they
        // finished.
        var completedServices = loadingServices.FindAll(loadingService => loadingService.Task.IsCompleted);
        foreach (var (service, task, startTime, addIndex, stopwatch) in completedServices)
        {
            if (task.IsFaulted)
                throw new AggregateException($"{service.GetType().Name} could not start",
                    task.Exception.InnerExceptions);
            // Measured when the task is found finished, so it includes the wait for this check.
            // The event gets seconds: 1500 ms becomes 1.5.
            var milliseconds = stopwatch.ElapsedMilliseconds;
            TraceEntries.Add(new StartupTrace.Entry(service.GetType().Name, addIndex, startTime, milliseconds));
            OnServiceTaskComplete?.Invoke(service, milliseconds / 1000f);
        }
        loadingServices.RemoveAll(completedServices.Contains);
        return completedServices.ConvertAll(loadingService => loadingService.Service);
    }

    internal async Task WaitUntilAllComplete()
    {
        // The first check comes before any wait, so no frame passes if all tasks are already done.
        // A failed task ends the wait with the exception.
        for (PopCompletedInitServices(); !Empty; PopCompletedInitServices())
            await World.Current.MainThread.NextFrame();
    }

    sealed record RunningTaskServiceData(IService Service, Task Task, double StartTime,
        int AddIndex, Stopwatch Stopwatch);
}
