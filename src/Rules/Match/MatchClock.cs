namespace Varnkit;

/// <summary>Runs the delayed actions of one copy of a match. The game advances the clock with each frame.</summary>
public class MatchClock(Action<Exception> reportFailure)
{
    readonly PriorityQueue<Action, (long due, long order)> waiting = new();
    long now;
    long order;

    public bool IsIdle => waiting.Count == 0;

    /// <summary>
    /// The number of cards that this copy has to draw, but that the referee has not reported yet. Until then, the clock
    /// stands still, so that nothing overtakes the draw.
    /// </summary>
    public int DrawsAwaited { get; internal set; }

    /// <summary>
    /// Runs an action after a delay. Actions that are due at the same time run in the order of the calls.
    /// </summary>
    public void Schedule(int milliseconds, Action action) => waiting.Enqueue(action, (now + milliseconds, order++));

    /// <summary>Runs all actions that become due, in order. Each may add further ones.</summary>
    public void Advance(int milliseconds)
    {
        var end = now + milliseconds;
        while (waiting.TryPeek(out _, out var next) && next.due <= end)
            if (!RunNext())
                return;
        if (DrawsAwaited == 0) now = end;
    }

    /// <summary>
    /// Runs the next action, whenever it is due. False if there is none, or if the copy waits for a draw.
    /// </summary>
    public bool RunNext()
    {
        if (DrawsAwaited > 0 || !waiting.TryDequeue(out var action, out var next)) return false;
        now = next.due;
        try
        {
            action();
        }
        catch (Exception failure)
        {
            // A failure ends this action only.
            reportFailure(failure);
        }
        return true;
    }
}
