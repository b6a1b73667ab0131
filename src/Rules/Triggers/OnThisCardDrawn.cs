namespace Varnkit;

/// <summary>Fires even if the drawn card is discarded because the hand is full.</summary>
public sealed class OnThisCardDrawn : Trigger
{
    public bool IsTrue() => true;
}
