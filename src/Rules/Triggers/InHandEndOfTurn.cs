namespace Varnkit;

/// <summary>Fires when the owner's turn ends while the card is in his hand.</summary>
public sealed class InHandEndOfTurn : Trigger
{
    public bool IsTrue() => true;
}
