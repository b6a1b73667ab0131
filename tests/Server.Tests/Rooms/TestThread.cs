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

    readonly BlockingCollection<(SendOrPostCallback Work, object? State)> queue = [];
    readonly List<(Func<bool> IsTrue, string Description, TaskCompletionSource Source)> waiting = [];

    /// <summary>
    /// The time since the last condition of the test came true. A test fails only if this is too long, because the
    /// whole test can be slow on a busy machine.
    /// </summary>
    readonly Stopwatch sinceProgress = Stopwatch.StartNew();

    /// <summary>Runs a test on the current thread. Fails if the test makes no progress for two minutes.</summary>
    public static void Run(Func<TestThread, Task> test)
    {
        var previous = Current;
        var thread = new TestThread();
        SetSynchronizationContext(thread);
        try
        {
            var task = test(thread);
            while (!task.IsCompleted && thread.sinceProgress.Elapsed < Timeout)
                thread.Step();
            if (!task.IsCompleted)
            {
                var conditions = string.Join(", ", thread.waiting.Select(wait => wait.Description));
                throw new TimeoutException($"What the test waits for does not happen: {conditions}");
            }
            task.GetAwaiter().GetResult();
        }
        finally
        {
            SetSynchronizationContext(previous);
        }
    }

    public Task WaitUntilAsync(Func<bool> isTrue, [CallerArgumentExpression(nameof(isTrue))] string description = "")
    {
        if (isTrue())
            return Task.CompletedTask;
        var source = new TaskCompletionSource();
        waiting.Add((isTrue, description, source));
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
            sinceProgress.Restart();
            wait.Source.SetResult();
        }
    }
}
