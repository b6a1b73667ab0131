using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// A thread to play on, as the game's main thread is: whatever clients tell a test comes here, one after the other.
/// </summary>
public sealed class TestThread : SynchronizationContext
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly BlockingCollection<(SendOrPostCallback Work, object? State)> queue = [];
    readonly List<(Func<bool> IsTrue, string Wish, TaskCompletionSource Source)> waiting = [];

    /// <summary>
    /// Since something that the test waited for came true. How long all of it takes says nothing on a busy machine.
    /// </summary>
    readonly Stopwatch standstill = Stopwatch.StartNew();

    /// <summary>Runs a test on the current thread until it ends, or fails when it seems that it never will.</summary>
    public static void Run(Func<TestThread, Task> test)
    {
        var previous = Current;
        var thread = new TestThread();
        SetSynchronizationContext(thread);
        try
        {
            var task = test(thread);
            while (!task.IsCompleted && thread.standstill.Elapsed < Patience)
                thread.Step();
            if (!task.IsCompleted)
                throw new TimeoutException($"What the test waits for does not happen: {string.Join(", ", thread.waiting.Select(wait => wait.Wish))}");
            task.GetAwaiter().GetResult();
        }
        finally
        {
            SetSynchronizationContext(previous);
        }
    }

    /// <summary>Ends once something has become true by what happened on this thread.</summary>
    public Task UntilAsync(Func<bool> isTrue, [CallerArgumentExpression(nameof(isTrue))] string wish = "")
    {
        if (isTrue())
            return Task.CompletedTask;
        var source = new TaskCompletionSource();
        waiting.Add((isTrue, wish, source));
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
            standstill.Restart();
            wait.Source.SetResult();
        }
    }
}
