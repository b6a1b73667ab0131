namespace Varnkit;

/// <summary>Fires when a card enters or leaves the board, so that auras can update their targets.</summary>
public sealed class OnWhileActive : Trigger
{
    /// <param name="effectedCard">The card with the aura. If null, the aura also reacts to its card's own move.</param>
    /// <param name="destinationZone">The zone that the played card has entered or left.</param>
    public bool IsTrue(
        RuntimeCard? effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum destinationZone) =>
        destinationZone == GameZonesEnum.Board
        && cardPlayed.cardType is CardTypesEnum.Fighter or CardTypesEnum.Weapon
        && effectedCard?.instanceId != cardPlayed.instanceId;
}
