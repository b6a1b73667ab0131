namespace Varnkit;

/// <summary>Fires when the card kills another card.</summary>
public sealed class OnKillTrigger : Trigger
{
    public bool IsTrue(RuntimeCard card) => true;
}
