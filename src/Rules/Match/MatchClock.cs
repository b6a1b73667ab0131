namespace Varnkit;

/// <summary>Runs the delayed actions of a match. The clock does not move by itself.</summary>
public class MatchClock(Action<Exception> reportFailure)
{
    readonly PriorityQueue<Action, (long dueTime, long sequenceNumber)> scheduledActions = new();
    long now;
    long nextSequenceNumber;

    public bool IsIdle => scheduledActions.Count == 0;

    /// <summary>
    /// The number of cards that this copy of the match still has to draw, because the referee has not yet said which
    /// they are. The clock stands still until the number is 0.
    /// </summary>
    public int AwaitedDrawCount { get; internal set; }

    /// <summary>Actions that are due at the same time run in the order in which they were scheduled.</summary>
    public void Schedule(int delayMilliseconds, Action action) =>
        scheduledActions.Enqueue(action, (now + delayMilliseconds, nextSequenceNumber++));

    public void Advance(int milliseconds)
    {
        var endTime = now + milliseconds;
        while (scheduledActions.TryPeek(out _, out var priority) && priority.dueTime <= endTime)
            if (!RunNext())
                return;
        if (AwaitedDrawCount == 0) now = endTime;
    }

    /// <summary>
    /// Runs the next action, even if it is not due yet. Returns false if no action is left or the clock stands still.
    /// </summary>
    public bool RunNext()
    {
        if (AwaitedDrawCount > 0 || !scheduledActions.TryDequeue(out var action, out var priority)) return false;
        now = priority.dueTime;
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
