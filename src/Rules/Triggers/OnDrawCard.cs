namespace Varnkit;

/// <summary>A card is drawn while this one is on the board, or this one is drawn itself.</summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
