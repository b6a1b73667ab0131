namespace Varnkit;

/// <summary>Fires when a card enters or leaves the board, so that auras can update their targets.</summary>
public sealed class OnWhileActive : Trigger
{
    /// <param name="effectedCard">The card with the aura. It does not react to its own move, unless this is
    /// null.</param>
    /// <param name="destinationZone">The zone that the played card has entered or left.</param>
    public bool IsTrue(
        RuntimeCard? effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum destinationZone) =>
        destinationZone == GameZonesEnum.Board
        && cardPlayed.cardType is CardTypesEnum.Fighter or CardTypesEnum.Weapon
        && effectedCard?.instanceId != cardPlayed.instanceId;
}
