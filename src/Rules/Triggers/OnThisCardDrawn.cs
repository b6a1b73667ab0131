namespace Varnkit;

/// <summary>Fires when the card is drawn, even if it is discarded because the hand is full.</summary>
public sealed class OnThisCardDrawn : Trigger
{
    public bool IsTrue() => true;
}
