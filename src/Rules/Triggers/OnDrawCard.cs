namespace Varnkit;

/// <summary>Its owner draws a card while this one is on the board, or draws this very card.</summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
