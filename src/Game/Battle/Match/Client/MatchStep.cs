namespace Korvu.Gameplay;

/// <summary>
/// A change that has been announced but may not have been applied to this device's copy of the match yet.
/// </summary>
public sealed class MatchStep(MatchSteps steps, Action change)
{
    public bool IsApplied { get; private set; }

    /// <summary>Applies the change, unless that has already happened.</summary>
    public void Apply() => steps.ApplyThrough(this);

    internal void Run()
    {
        IsApplied = true;
        change();
    }
}
