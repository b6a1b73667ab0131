namespace Varnkit;

/// <summary>The pauses of one copy of a match. It has no time of its own: its owner moves it on, a game by frames, a test by hand.</summary>
public class MatchClock(Action<Exception> reportFailure)
{
    readonly PriorityQueue<Action, (long due, long order)> waiting = new();
    long now;
    long order;

    public bool IsIdle => waiting.Count == 0;

    /// <summary>Runs the action once the time has passed. Equal times run in the order of the calls.</summary>
    public void After(int milliseconds, Action action) => waiting.Enqueue(action, (now + milliseconds, order++));

    /// <summary>Runs everything that falls due, each at its own time, so that it can put off more.</summary>
    public void Advance(int milliseconds)
    {
        var end = now + milliseconds;
        while (waiting.TryPeek(out _, out var next) && next.due <= end)
        {
            now = next.due;
            Run(waiting.Dequeue());
        }
        now = end;
    }

    /// <summary>A failure ends the step that it happened in and nothing else.</summary>
    void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            reportFailure(failure);
        }
    }
}
