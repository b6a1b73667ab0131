/*
 * Queues callbacks from any thread and runs them on the thread that created the object.
 * RunPendingWork is meant to be called once per frame: it restarts the frame's stopwatch,
 * completes the tasks of NextFrame and the delays that are due, and then works through the queue.
 * The delays and nextFrameSource have no lock, so only the main thread may use them.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvu.Engine.Tasks;

/// <summary>Continues async methods on the main thread.</summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly TimeSpan WorkTimePerFrame = TimeSpan.FromMilliseconds(4),
        WorkTimePerLoadingFrame = TimeSpan.FromMilliseconds(20);

    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> queue = new();
    readonly List<(double DueTime, bool UsesGameTime, TaskCompletionSource Source)> delays = [];
    readonly GameClock clock;
    readonly int mainThreadId = Environment.CurrentManagedThreadId;
    TaskCompletionSource? nextFrameSource;
    long frameStart = Stopwatch.GetTimestamp();

    internal MainThread(GameClock clock) => this.clock = clock;

    public bool IsCurrent => Environment.CurrentManagedThreadId == mainThreadId;

    public bool IsGameLoading { get; set; }

    /// <summary>Whether this frame has no time left for work that is not urgent.</summary>
    public bool IsFrameFull =>
        Stopwatch.GetElapsedTime(frameStart) > (IsGameLoading ? WorkTimePerLoadingFrame : WorkTimePerFrame);

    public async Task WaitUntilFrameHasTimeLeft()
    {
        // Other work may use up the next frame too, so the time is checked again after each wait.
        while (IsFrameFull)
            await NextFrame();
    }

    public Task NextFrame() => (nextFrameSource ??= CreateCompletionSource()).Task;

    /// <summary>Completes after this many seconds of real time.</summary>
    public Task Delay(double seconds, CancellationToken cancel = default)
    {
        var source = CreateCompletionSource();
        delays.Add((clock.UnscaledNow + seconds, UsesGameTime: false, source));
        // Cancelling ends only the returned task. The entry stays in the list until its time has
        // come.
        return cancel.CanBeCanceled ? source.Task.WaitAsync(cancel) : source.Task;
    }

    /// <summary>Completes after this many seconds of game time, which stops while the game is paused.</summary>
    public Task DelayInGameTime(double seconds)
    {
        var source = CreateCompletionSource();
        delays.Add((clock.Now + seconds, UsesGameTime: true, source));
        return source.Task;
    }

    /// <summary>Code that awaits the task continues later, not inside the call of SetResult.</summary>
    public static TaskCompletionSource CreateCompletionSource() =>
        new(TaskCreationOptions.RunContinuationsAsynchronously);

    public static TaskCompletionSource<T> CreateCompletionSource<T>() =>
        new(TaskCreationOptions.RunContinuationsAsynchronously);

    public override void Post(SendOrPostCallback work, object? state) => queue.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (!IsCurrent)
            throw new NotSupportedException(
                "Waiting for the main thread from another thread invites a deadlock; post instead.");
        work(state);
    }

    /// <summary>
    /// The base class would return a plain context, which posts to the thread pool.
    /// </summary>
    public override SynchronizationContext CreateCopy() => this;

    internal void RunPendingWork()
    {
        frameStart = Stopwatch.GetTimestamp();
        CompleteDueTasks();

        // The limit ends the frame even if work keeps posting more work. The rest stays queued for
        // the next call.
        for (var itemsLeftThisFrame = 10_000; itemsLeftThisFrame > 0
            && queue.TryDequeue(out var item); itemsLeftThisFrame--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error) when (error is not AssetException)
            {
                Log.UnhandledError(error);
            }
        }
    }

    void CompleteDueTasks()
    {
        var thisFrameSource = nextFrameSource;
        // If the completed source stayed here, NextFrame would return a finished task, and
        // WaitUntilFrameHasTimeLeft would loop without giving the frame back.
        nextFrameSource = null;
        thisFrameSource?.SetResult();

        for (var i = 0; i < delays.Count; i++)
        {
            if (delays[i].DueTime > (delays[i].UsesGameTime ? clock.Now : clock.UnscaledNow))
                continue;
            var source = delays[i].Source;
            // The following entry moves to this index, so the index steps back to avoid skipping
            // it.
            delays.RemoveAt(i--);
            source.SetResult();
        }
    }
}
