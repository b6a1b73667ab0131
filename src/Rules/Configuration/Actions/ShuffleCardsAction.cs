namespace Varnkit;

/// <summary>
/// Shuffles a zone. Only the referee does this, with random numbers that the devices do not know, so that no player can
/// predict the order.
/// </summary>
public class ShuffleCardsAction : GameAction
{
    public int zoneId;

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        state.deckOrder.Shuffle(player.zones[zoneId].cards);
}
