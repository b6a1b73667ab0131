namespace Varnkit;

/// <summary>
/// Fires when the owner draws this card into his hand, or draws any card while this one is on the board.
/// </summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
