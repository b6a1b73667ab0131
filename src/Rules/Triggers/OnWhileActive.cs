namespace Varnkit;

/// <summary>
/// Fires when the cards on the owner's side of the board change. An aura, which lasts as long as its card is in play,
/// then finds its targets again.
/// </summary>
public sealed class OnWhileActive : Trigger
{
    /// <param name="destinationZone">The zone that the played card has entered or left.</param>
    public bool IsTrue(
        RuntimeCard? effectedCard, RuntimeCard cardPlayed, GameState state, GameZonesEnum destinationZone) =>
        destinationZone == GameZonesEnum.Board
        && cardPlayed.cardType is CardTypesEnum.Fighter or CardTypesEnum.Weapon
        && effectedCard?.instanceId != cardPlayed.instanceId;
}
