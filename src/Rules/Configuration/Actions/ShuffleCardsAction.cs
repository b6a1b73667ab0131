namespace Varnkit;

public class ShuffleCardsAction : GameAction
{
    public int zoneId;

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        state.deckRandom.Shuffle(player.zones[zoneId].cards);
}
