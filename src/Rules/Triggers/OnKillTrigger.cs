namespace Varnkit;

/// <summary>The card kills another card.</summary>
public sealed class OnKillTrigger : Trigger
{
    public bool IsTrue(RuntimeCard card) => true;
}
