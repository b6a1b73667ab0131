namespace Korvu.Gameplay;

/// <summary>
/// Applies all changes to this device's copy of the match in the same order as the referee, however long the animations
/// take. Each change is applied exactly once, after all earlier ones.
/// </summary>
public sealed class MatchSteps(GameState state)
{
    readonly Queue<MatchStep> pendingSteps = new();
    float unspentMilliseconds;

    /// <summary>Raised before each new change, when all earlier changes have been applied.</summary>
    public event Action? BeforeChange;

    /// <summary>
    /// Whether all changes have been applied. Unless the match is over, everything that they have delayed must also be
    /// done.
    /// </summary>
    public bool IsIdle => pendingSteps.Count == 0
        && (state.gameEnded || state.clock is { IsIdle: true, AwaitedDrawCount: 0 });

    /// <summary>
    /// Announces a change. The caller applies it when the player sees it. At the latest, it is applied before the next
    /// change is announced.
    /// </summary>
    public MatchStep Begin(Action change)
    {
        ApplyAll();
        state.effectSolver!.TryFinishDelayedActions();
        BeforeChange?.Invoke();
        var step = new MatchStep(this, change);
        pendingSteps.Enqueue(step);
        return step;
    }

    /// <summary>Applies a change immediately.</summary>
    public void Apply(Action change) => Begin(change).Apply();

    public void ApplyAll()
    {
        while (pendingSteps.TryDequeue(out var step))
            step.Run();
    }

    public void AdvanceClock(float seconds)
    {
        // The clock only knows whole milliseconds. The rest counts in the next frame.
        unspentMilliseconds += seconds * 1000;
        var wholeMilliseconds = (int)unspentMilliseconds;
        unspentMilliseconds -= wholeMilliseconds;
        state.clock.Advance(wholeMilliseconds);
    }

    internal void ApplyUpTo(MatchStep last)
    {
        while (!last.IsApplied && pendingSteps.TryDequeue(out var step))
            step.Run();
    }
}
