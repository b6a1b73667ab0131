namespace Korvu.Gameplay;

/// <summary>A change to this device's copy of the match. It is applied when the player sees it.</summary>
public sealed class MatchStep(MatchSteps steps, Action change)
{
    public bool IsApplied { get; private set; }

    /// <summary>Applies all earlier changes and then this one, unless it has already been applied.</summary>
    public void Apply() => steps.ApplyUpTo(this);

    internal void Run()
    {
        IsApplied = true;
        change();
    }
}
