using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvu.Engine.Tasks;

/// <summary>Continues async methods on the main thread of a world, once per frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    /// <summary>
    /// How long a frame may take before it postpones work that is not urgent. The limit is higher while a screen
    /// loads.
    /// </summary>
    static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(4),
        LoadingFrameBudget = TimeSpan.FromMilliseconds(20);

    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> queue = new();
    readonly List<(double Due, bool UsesGameTime, TaskCompletionSource Source)> delays = [];
    readonly GameClock clock;
    readonly int mainThreadId = Environment.CurrentManagedThreadId;
    TaskCompletionSource? nextFrame;
    long frameStart = Stopwatch.GetTimestamp();

    internal MainThread(GameClock clock) => this.clock = clock;

    public bool IsCurrent => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Whether the player is waiting for a screen to load.</summary>
    public bool IsLoading { get; set; }

    /// <summary>Whether this frame has no time left for work that is not urgent.</summary>
    public bool IsFrameFull => Stopwatch.GetElapsedTime(frameStart) > (IsLoading ? LoadingFrameBudget : FrameBudget);

    /// <summary>Completes as soon as a frame has time for work that is not urgent.</summary>
    public async Task WaitUntilFrameHasTime()
    {
        while (IsFrameFull)
            await NextFrame();
    }

    /// <summary>Completes in the next frame.</summary>
    public Task NextFrame() => (nextFrame ??= CreateCompletionSource()).Task;

    /// <summary>Completes after this many seconds of real time.</summary>
    public Task Delay(double seconds, CancellationToken cancel = default)
    {
        var source = CreateCompletionSource();
        delays.Add((clock.RealNow + seconds, false, source));
        return cancel.CanBeCanceled ? source.Task.WaitAsync(cancel) : source.Task;
    }

    /// <summary>Completes after this many seconds of game time, which stops while the game is paused.</summary>
    public Task DelayInGame(double seconds)
    {
        var source = CreateCompletionSource();
        delays.Add((clock.Now + seconds, true, source));
        return source.Task;
    }

    /// <summary>Code that awaits the source's task continues later, and not inside the call of SetResult.</summary>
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

    public override SynchronizationContext CreateCopy() => this;

    internal void RunPendingWork()
    {
        frameStart = Stopwatch.GetTimestamp();
        CompleteDueTasks();

        // Work that is added during this loop is also done in this frame, so that several awaits in a row do not need a
        // frame each. The limit prevents an endless loop.
        for (var remaining = 10_000; remaining > 0 && queue.TryDequeue(out var item); remaining--)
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
        var completed = nextFrame;
        nextFrame = null;
        completed?.SetResult();

        for (var i = 0; i < delays.Count; i++)
        {
            if (delays[i].Due > (delays[i].UsesGameTime ? clock.Now : clock.RealNow))
                continue;
            var source = delays[i].Source;
            delays.RemoveAt(i--);
            source.SetResult();
        }
    }
}
