using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvu.Server.Tests.Rooms;

/// <summary>A thread to play on, as the game's main thread is: whatever clients tell a test comes here, one after the other.</summary>
public sealed class TestThread : SynchronizationContext
{
    readonly BlockingCollection<(SendOrPostCallback Work, object? State)> queue = [];
    readonly List<(Func<bool> IsTrue, TaskCompletionSource Source)> waiting = [];

    /// <summary>Runs a test on the current thread until it ends, or fails when it seems that it never will.</summary>
    public static void Run(Func<TestThread, Task> test, int secondsAtMost = 120)
    {
        var previous = Current;
        var thread = new TestThread();
        SetSynchronizationContext(thread);
        try
        {
            var clock = Stopwatch.StartNew();
            var task = test(thread);
            while (!task.IsCompleted && clock.Elapsed.TotalSeconds < secondsAtMost)
                thread.Step();
            if (!task.IsCompleted)
                throw new TimeoutException("What the test waits for does not happen.");
            task.GetAwaiter().GetResult();
        }
        finally
        {
            SetSynchronizationContext(previous);
        }
    }

    /// <summary>Ends once something has become true by what happened on this thread.</summary>
    public Task UntilAsync(Func<bool> isTrue)
    {
        if (isTrue())
            return Task.CompletedTask;
        var source = new TaskCompletionSource();
        waiting.Add((isTrue, source));
        return source.Task;
    }

    public override void Post(SendOrPostCallback work, object? state) => queue.Add((work, state));

    void Step()
    {
        if (queue.TryTake(out var item, TimeSpan.FromSeconds(1)))
            item.Work(item.State);
        foreach (var wait in waiting.Where(wait => wait.IsTrue()).ToList())
        {
            waiting.Remove(wait);
            wait.Source.SetResult();
        }
    }
}
