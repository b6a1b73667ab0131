namespace Korvu.Gameplay;

/// <summary>A change of a device's copy that has been announced.</summary>
public sealed class MatchStep(MatchSteps steps, Action change)
{
    public bool IsTaken { get; private set; }

    /// <summary>Makes the change, unless that has happened.</summary>
    public void Take() => steps.TakeThrough(this);

    internal void Make()
    {
        IsTaken = true;
        change();
    }
}
