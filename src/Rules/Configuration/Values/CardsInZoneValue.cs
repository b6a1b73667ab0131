namespace Varnkit;

/// <summary>How many cards a zone of the player holds. Currently unused: cards that ship have fixed numbers.</summary>
public class CardsInZoneValue : Value
{
    public int zoneId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.zones[zoneId].cards.Count;
}
