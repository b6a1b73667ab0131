namespace Varnkit;

/// <summary>The current value of a player's stat. Currently unused, because all cards have fixed numbers.</summary>
public class PlayerStatValue : Value
{
    public int statId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.stats[statId].effectiveValue;
}
