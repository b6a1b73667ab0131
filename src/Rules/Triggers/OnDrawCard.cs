namespace Varnkit;

/// <summary>The card's owner draws a card while this card is on the board, or draws this card itself.</summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
