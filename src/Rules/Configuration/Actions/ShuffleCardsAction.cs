namespace Varnkit;

/// <summary>Shuffles a zone. The players' copies of the match never do this, so no player knows the order.</summary>
public class ShuffleCardsAction : GameAction
{
    public int zoneId;

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        state.deckRandom.Shuffle(player.zones[zoneId].cards);
}
