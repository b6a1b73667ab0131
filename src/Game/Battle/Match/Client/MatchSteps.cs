namespace Korvu.Gameplay;

/// <summary>
/// Applies all changes to this device's copy of the match in the referee's order, however long the animations take.
/// </summary>
public sealed class MatchSteps(GameState state)
{
    readonly Queue<MatchStep> pendingSteps = new();
    float unprocessedMilliseconds;

    /// <summary>Raised when all earlier changes have been applied.</summary>
    public event Action? BeforeNextStep;

    public bool IsIdle => pendingSteps.Count == 0
        && (state.gameEnded || state.clock is { IsIdle: true, AwaitedDrawCount: 0 });

    /// <summary>
    /// Does not apply the change yet: <see cref="MatchStep.Apply"/> does, or at the latest the next call of
    /// <c>Begin</c>.
    /// </summary>
    public MatchStep Begin(Action change)
    {
        ApplyAll();
        state.effectSolver!.TryFinishDelayedActions();
        BeforeNextStep?.Invoke();
        var step = new MatchStep(this, change);
        pendingSteps.Enqueue(step);
        return step;
    }

    public void Apply(Action change) => Begin(change).Apply();

    public void ApplyAll()
    {
        while (pendingSteps.TryDequeue(out var step))
            step.ApplyChange();
    }

    public void AdvanceClock(float seconds)
    {
        unprocessedMilliseconds += seconds * 1000;
        var wholeMilliseconds = (int)unprocessedMilliseconds;
        unprocessedMilliseconds -= wholeMilliseconds;
        state.clock.Advance(wholeMilliseconds);
    }

    internal void ApplyUpTo(MatchStep last)
    {
        while (!last.IsApplied && pendingSteps.TryDequeue(out var step))
            step.ApplyChange();
    }
}
