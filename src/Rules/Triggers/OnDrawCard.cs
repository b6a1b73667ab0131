namespace Varnkit;

/// <summary>
/// Fires when a player draws this card, or draws any other card while this card is on the player's board.
/// </summary>
public sealed class OnDrawCard : Trigger
{
    public bool IsTrue() => true;
}
