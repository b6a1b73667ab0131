namespace Varnkit;

/// <summary>A number that an action calculates from the current state of the match.</summary>
public abstract class Value
{
    public abstract int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID);
}
