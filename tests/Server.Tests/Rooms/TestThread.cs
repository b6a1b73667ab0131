/*
 * Turns the thread that calls Run into a loop that takes posted callbacks one by one and checks
 * the conditions from WaitUntilAsync after each. A condition that has become true completes its
 * task, and the test goes on from there.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Replaces the game's main thread in tests: runs all callbacks one after the other.</summary>
public sealed class TestThread : SynchronizationContext
{
    /// <summary>
    /// Limits the time between two fulfilled conditions, not the length of the whole test.
    /// </summary>
    static readonly TimeSpan MaxWaitingTime = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Other threads may post, so the queue must be thread-safe, unlike the conditions.
    /// </summary>
    readonly BlockingCollection<(SendOrPostCallback Work, object? State)> callbacks = [];
    readonly List<(Func<bool> IsTrue, string Description, TaskCompletionSource Completion)> conditions = [];
    readonly Stopwatch timeSinceLastProgress = Stopwatch.StartNew();

    public static void Run(Func<TestThread, Task> test)
    {
        var previousContext = Current;
        var thread = new TestThread();
        // Must come before the test starts, so that its first await already returns here.
        SetSynchronizationContext(thread);
        try
        {
            var task = test(thread);
            while (!task.IsCompleted && thread.timeSinceLastProgress.Elapsed < MaxWaitingTime)
                thread.RunCallbackAndCheckConditions();
            if (!task.IsCompleted)
            {
                var descriptions = string.Join(", ", thread.conditions.Select(condition => condition.Description));
                throw new TimeoutException($"What the test waits for does not happen: {descriptions}");
            }
            // Rethrows the test's own exception, such as a failed assertion, without wrapping it.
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
        var completion = new TaskCompletionSource();
        conditions.Add((isTrue, description, completion));
        return completion.Task;
    }

    public override void Post(SendOrPostCallback work, object? state) => callbacks.Add((work, state));

    void RunCallbackAndCheckConditions()
    {
        // Goes on after a second without callbacks, so that conditions and the time limit are
        // still checked.
        if (callbacks.TryTake(out var callback, TimeSpan.FromSeconds(1)))
            callback.Work(callback.State);
        foreach (var condition in conditions.Where(condition => condition.IsTrue()).ToList())
        {
            // Removed first, because SetResult can resume the test at once, and the test may add a
            // new condition. The copy made by ToList keeps the loop valid.
            conditions.Remove(condition);
            timeSinceLastProgress.Restart();
            condition.Completion.SetResult();
        }
    }
}
