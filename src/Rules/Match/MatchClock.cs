namespace Varnkit;

/// <summary>The pauses of one copy of a match. Its owner moves it on: a game by frames, a test by hand.</summary>
public class MatchClock(Action<Exception> reportFailure)
{
    readonly PriorityQueue<Action, (long due, long order)> waiting = new();
    long now;
    long order;

    public bool IsIdle => waiting.Count == 0;

    /// <summary>
    /// Draws that this copy has asked for and that the referee has not told of yet. Until then its time stands still: what
    /// comes after a draw must not happen before it.
    /// </summary>
    public int DrawsAwaited { get; internal set; }

    /// <summary>Runs the action once the time has passed. Equal times run in the order of the calls.</summary>
    public void After(int milliseconds, Action action) => waiting.Enqueue(action, (now + milliseconds, order++));

    /// <summary>Runs everything that falls due, each at its own time, so that it can put off more.</summary>
    public void Advance(int milliseconds)
    {
        var end = now + milliseconds;
        while (waiting.TryPeek(out _, out var next) && next.due <= end)
            if (!RunNext())
                return;
        if (DrawsAwaited == 0) now = end;
    }

    /// <summary>Moves on to what falls due next and runs that alone. False when nothing waits, or the copy waits for a draw.</summary>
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
            // It ends the step that it happened in and nothing else.
            reportFailure(failure);
        }
        return true;
    }
}
