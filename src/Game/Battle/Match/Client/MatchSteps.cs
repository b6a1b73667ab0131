namespace Korvu.Gameplay;

/// <summary>
/// Applies all changes to this device's copy of the match in the same order as the referee, however long the animations
/// take. Each change is applied exactly once, after all earlier ones.
/// </summary>
public sealed class MatchSteps(GameState state)
{
    readonly Queue<MatchStep> open = new();

    /// <summary>Raised when all earlier changes have been applied and a new one begins.</summary>
    public event Action? Settled;

    /// <summary>Whether all changes have been applied and nothing is in progress.</summary>
    public bool IsSettled => open.Count == 0 && (state.gameEnded || state.clock is { IsIdle: true, DrawsAwaited: 0 });

    /// <summary>
    /// Announces a change. It is applied when the player sees it, or at the latest when the action has been shown
    /// completely.
    /// </summary>
    public MatchStep Begin(Action change)
    {
        ApplyAll();
        state.effectSolver!.FinishPending();
        Settled?.Invoke();
        var step = new MatchStep(this, change);
        open.Enqueue(step);
        return step;
    }

    /// <summary>Applies a change immediately.</summary>
    public void Apply(Action change) => Begin(change).Apply();

    public void ApplyAll()
    {
        while (open.TryDequeue(out var step))
            step.Run();
    }

    public void Advance(float seconds) => state.clock.Advance((int)(seconds * 1000));

    internal void ApplyThrough(MatchStep last)
    {
        while (!last.IsApplied && open.TryDequeue(out var step))
            step.Run();
    }
}
