using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// Replaces the game's main thread in tests. All callbacks of the clients run here, one after the other.
/// </summary>
public sealed class TestThread : SynchronizationContext
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    readonly BlockingCollection<(SendOrPostCallback Work, object? State)> callbacks = [];
    readonly List<(Func<bool> IsTrue, string Description, TaskCompletionSource Source)> conditions = [];

    /// <summary>
    /// The time since a condition last became true. Only this time is limited, because the whole test can be slow on a
    /// busy machine.
    /// </summary>
    readonly Stopwatch timeSinceProgress = Stopwatch.StartNew();

    /// <summary>Runs a test on the current thread. Fails if the test makes no progress for two minutes.</summary>
    public static void Run(Func<TestThread, Task> test)
    {
        var previousContext = Current;
        var thread = new TestThread();
        SetSynchronizationContext(thread);
        try
        {
            var task = test(thread);
            while (!task.IsCompleted && thread.timeSinceProgress.Elapsed < Timeout)
                thread.RunCallbackAndCheckConditions();
            if (!task.IsCompleted)
            {
                var descriptions = string.Join(", ", thread.conditions.Select(condition => condition.Description));
                throw new TimeoutException($"What the test waits for does not happen: {descriptions}");
            }
            task.GetAwaiter().GetResult();
        }
        finally
        {
            SetSynchronizationContext(previousContext);
        }
    }

    public Task WaitUntilAsync(Func<bool> isTrue, [CallerArgumentExpression(nameof(isTrue))] string description = "")
    {
        if (isTrue())
            return Task.CompletedTask;
        var source = new TaskCompletionSource();
        conditions.Add((isTrue, description, source));
        return source.Task;
    }

    public override void Post(SendOrPostCallback work, object? state) => callbacks.Add((work, state));

    void RunCallbackAndCheckConditions()
    {
        if (callbacks.TryTake(out var callback, TimeSpan.FromSeconds(1)))
            callback.Work(callback.State);
        foreach (var condition in conditions.Where(condition => condition.IsTrue()).ToList())
        {
            conditions.Remove(condition);
            timeSinceProgress.Restart();
            condition.Source.SetResult();
        }
    }
}
