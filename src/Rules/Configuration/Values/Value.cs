namespace Varnkit;

/// <summary>A number that the rules take from the match when they need it.</summary>
public abstract class Value
{
    public abstract int GetValue(GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID);
}
