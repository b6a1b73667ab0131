namespace Varnkit;

/// <summary>A card is drawn while this one is on the board, or this one is drawn and aims at a fighter.</summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
