namespace Varnkit;

/// <summary>The number of cards in a zone of the player. Currently unused.</summary>
public class CardsInZoneValue : Value
{
    public int zoneId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.zones[zoneId].cards.Count;
}
