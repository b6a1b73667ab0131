namespace Korvu.Gameplay;

/// <summary>
/// Keeps a device's copy of the match in the order in which the referee saw it, however long the animations take: every play,
/// attack and power happens once, after all that came before it.
/// </summary>
public sealed class MatchSteps(GameState state)
{
    readonly Queue<MatchStep> open = new();

    /// <summary>Raised when all earlier steps are over and another begins.</summary>
    public event Action? Settled;

    /// <summary>Nothing is on its way any more, and the player may act.</summary>
    public bool IsSettled => open.Count == 0 && (state.gameEnded || state.clock is { IsIdle: true, DrawsAwaited: 0 });

    /// <summary>Announces a change of the copy. It is made when the player sees it, at the latest when its item of the queue ends.</summary>
    public MatchStep Begin(Action change)
    {
        TakeAll();
        state.effectSolver!.FinishPending();
        Settled?.Invoke();
        var step = new MatchStep(this, change);
        open.Enqueue(step);
        return step;
    }

    /// <summary>Changes the copy at once.</summary>
    public void Take(Action change) => Begin(change).Take();

    public void TakeAll()
    {
        while (open.TryDequeue(out var step))
            step.Make();
    }

    public void Advance(float seconds) => state.clock.Advance((int)(seconds * 1000));

    internal void TakeThrough(MatchStep last)
    {
        while (!last.IsTaken && open.TryDequeue(out var step))
            step.Make();
    }
}
