using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvu.Engine.Tasks;

/// <summary>
/// Brings awaited code back to the thread that runs the world, at one fixed point of the frame.
/// Complete sources with <see cref="NewCompletion{T}"/>, so that no waiter resumes inside the call that completes them.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    /// <summary>
    /// What work that can wait may take of a frame, so that drawing still fits in, and what it may take of a hurried
    /// one.
    /// </summary>
    static readonly TimeSpan Share = TimeSpan.FromMilliseconds(4), HurriedShare = TimeSpan.FromMilliseconds(20);

    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> queue = new();
    readonly List<(double Due, bool InGame, TaskCompletionSource Source)> delays = [];
    readonly GameClock clock;
    readonly int thread = Environment.CurrentManagedThreadId;
    TaskCompletionSource? nextFrame;
    long frameStart = Stopwatch.GetTimestamp();

    internal MainThread(GameClock clock) => this.clock = clock;

    public bool IsCurrent => Environment.CurrentManagedThreadId == thread;

    /// <summary>
    /// Whether something covers the screen, and the player waits for what is behind it rather than for the next frame.
    /// </summary>
    public bool IsInHurry { get; set; }

    /// <summary>
    /// Whether this frame has lasted so long already that work which can wait should go on in the next one.
    /// </summary>
    public bool IsFrameFull => Stopwatch.GetElapsedTime(frameStart) > (IsInHurry ? HurriedShare : Share);

    /// <summary>
    /// Ends in the first frame that has time left, perhaps at once. Every frame has some for the first who asks.
    /// </summary>
    public async Task WhenFrameHasRoom()
    {
        while (IsFrameFull)
            await NextFrame();
    }

    /// <summary>Ends in the update step of the next frame.</summary>
    public Task NextFrame() => (nextFrame ??= NewCompletion()).Task;

    /// <summary>Ends in the first frame at which this much real time has passed on the world's clock.</summary>
    public Task Delay(double seconds, CancellationToken cancel = default)
    {
        var source = NewCompletion();
        delays.Add((clock.RealNow + seconds, false, source));
        return cancel.CanBeCanceled ? source.Task.WaitAsync(cancel) : source.Task;
    }

    /// <summary>The same on the game's own time: it stands still while the game does.</summary>
    public Task DelayInGame(double seconds)
    {
        var source = NewCompletion();
        delays.Add((clock.Now + seconds, true, source));
        return source.Task;
    }

    public static TaskCompletionSource NewCompletion() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    public static TaskCompletionSource<T> NewCompletion<T>() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    public override void Post(SendOrPostCallback work, object? state) => queue.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (!IsCurrent)
            throw new NotSupportedException("Waiting for the main thread from another thread invites a deadlock; post instead.");
        work(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void Pump()
    {
        frameStart = Stopwatch.GetTimestamp();
        CompleteDue();

        // Work that arrives meanwhile belongs to the same frame, so that a chain of awaits does not cost a frame each.
        // The bound keeps the frames coming when some code only ever yields to itself.
        for (var left = 10_000; left > 0 && queue.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error) when (error is not AssetException)
            {
                Log.Unhandled(error);
            }
        }
    }

    void CompleteDue()
    {
        var waited = nextFrame;
        nextFrame = null;
        waited?.SetResult();

        for (var i = 0; i < delays.Count; i++)
        {
            if (delays[i].Due > (delays[i].InGame ? clock.Now : clock.RealNow))
                continue;
            var source = delays[i].Source;
            delays.RemoveAt(i--);
            source.SetResult();
        }
    }
}
