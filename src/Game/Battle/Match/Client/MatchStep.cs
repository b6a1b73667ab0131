namespace Korvu.Gameplay;

/// <summary>A change to this device's copy of the match, which is applied when the player sees it.</summary>
public sealed class MatchStep(MatchSteps steps, Action change)
{
    public bool IsApplied { get; private set; }

    public void Apply() => steps.ApplyUpTo(this);

    internal void ApplyChange()
    {
        IsApplied = true;
        change();
    }
}
