namespace Varnkit;

/// <summary>Currently unused.</summary>
public class CardsInZoneValue : Value
{
    public int zoneId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.zones[zoneId].cards.Count;
}
