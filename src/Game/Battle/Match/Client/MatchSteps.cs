namespace Korvu.Gameplay;

/// <summary>
/// Keeps a device's copy of the match in the order in which the referee saw it, however long the animations take: every play,
/// attack and power happens once, after all that came before it, and a draw happens when the copy has come to it.
/// </summary>
public sealed class MatchSteps(GameState state)
{
    readonly Queue<MatchStep> open = new();
    readonly Queue<Action> draws = new();

    /// <summary>Raised when all earlier steps are over and another begins.</summary>
    public event Action? Settled;

    /// <summary>Draws that the referee has told of since the match began.</summary>
    public int DrawsHeard { get; private set; }

    /// <summary>Nothing is on its way any more, and the player may act.</summary>
    public bool IsSettled => open.Count == 0 && (state.gameEnded || state.clock is { IsIdle: true, DrawsAwaited: 0 });

    /// <summary>Announces a change of the copy. It is made when the player sees it, at the latest when its item of the queue ends.</summary>
    public MatchStep Begin(Action change)
    {
        TakeAll();
        Finish();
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
            Make(step);
    }

    /// <summary>Takes note of a draw that the referee tells of.</summary>
    public void Hear(Action draw)
    {
        draws.Enqueue(draw);
        DrawsHeard++;
        CatchUp();
    }

    /// <summary>Makes the draws, up to this number in all, that the copy could not know of.</summary>
    public void DrawUpTo(int number)
    {
        while (DrawsHeard - draws.Count < number)
            state.effectSolver!.ApplyDraw(draws.Dequeue());
        Finish();
    }

    public void Advance(float seconds)
    {
        state.clock.Advance((int)(seconds * 1000));
        CatchUp();
    }

    /// <summary>Lets happen now what has been set off already.</summary>
    public void Finish()
    {
        do
            CatchUp();
        while (state.clock.RunNext());
    }

    internal void TakeThrough(MatchStep last)
    {
        while (!last.IsTaken && open.TryDequeue(out var step))
            Make(step);
    }

    void Make(MatchStep step)
    {
        step.Make();
        CatchUp();
    }

    void CatchUp()
    {
        while (state.clock.DrawsAwaited > 0 && draws.TryDequeue(out var draw))
            state.effectSolver!.ApplyDraw(draw);
    }
}
