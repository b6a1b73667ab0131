namespace Varnkit;

/// <summary>The present value of a stat of the player. Currently unused: cards that ship have fixed numbers.</summary>
public class PlayerStatValue : Value
{
    public int statId;

    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.stats[statId].effectiveValue;
}
