namespace Varnkit;

/// <summary>The turn of the owner ends while the card is in the hand.</summary>
public sealed class InHandEndOfTurn : Trigger
{
    public bool IsTrue() => true;
}
