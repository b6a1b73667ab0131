namespace Varnkit;

/// <summary>Fires when the card is drawn.</summary>
public sealed class OnThisCardDrawn : Trigger
{
    public bool IsTrue() => true;
}
