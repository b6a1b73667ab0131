namespace Varnkit;

/// <summary>Currently unused.</summary>
public class PlayerStatValue : Value
{
    public int statId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.stats[statId].effectiveValue;
}
