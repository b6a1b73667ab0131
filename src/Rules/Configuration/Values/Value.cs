namespace Varnkit;

/// <summary>A number for an action, worked out from the state of the match at that moment.</summary>
public abstract class Value
{
    public abstract int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID);
}
