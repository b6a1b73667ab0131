namespace Varnkit;

/// <summary>
/// Runs the delayed actions of one copy of a match. Its time only passes during <see cref="Advance"/> and
/// <see cref="RunNext"/>.
/// </summary>
public class MatchClock(Action<Exception> reportFailure)
{
    readonly PriorityQueue<Action, (long due, long order)> scheduledActions = new();
    long now;
    long nextOrder;

    public bool IsIdle => scheduledActions.Count == 0;

    /// <summary>
    /// The number of cards that this copy has to draw, but does not know yet. The clock stands still until the referee
    /// has reported them.
    /// </summary>
    public int AwaitedDrawCount { get; internal set; }

    /// <summary>
    /// Runs an action after a delay. Actions that are due at the same time run in the order of the calls.
    /// </summary>
    public void Schedule(int milliseconds, Action action) =>
        scheduledActions.Enqueue(action, (now + milliseconds, nextOrder++));

    /// <summary>Lets time pass, and runs all actions that become due.</summary>
    public void Advance(int milliseconds)
    {
        var end = now + milliseconds;
        while (scheduledActions.TryPeek(out _, out var next) && next.due <= end)
            if (!RunNext())
                return;
        if (AwaitedDrawCount == 0) now = end;
    }

    /// <summary>
    /// Runs the next action at once, even if it is not due yet. Returns false if there is none, or if the clock stands
    /// still.
    /// </summary>
    public bool RunNext()
    {
        if (AwaitedDrawCount > 0 || !scheduledActions.TryDequeue(out var action, out var next)) return false;
        now = next.due;
        try
        {
            action();
        }
        catch (Exception failure)
        {
            reportFailure(failure);
        }
        return true;
    }
}
