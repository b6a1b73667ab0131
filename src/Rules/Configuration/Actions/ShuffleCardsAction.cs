namespace Varnkit;

/// <summary>
/// Shuffles a zone. Only the referee does so, and with random numbers of his own, since no device may foresee the
/// order.
/// </summary>
public class ShuffleCardsAction : GameAction
{
    public int zoneId;

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        state.deckOrder.Shuffle(player.zones[zoneId].cards);
}
