namespace Varnkit;

/// <summary>This card is drawn.</summary>
public sealed class OnThisCardDrawn : Trigger
{
    public bool IsTrue() => true;
}
