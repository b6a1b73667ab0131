namespace Varnkit;

/// <summary>How many turns the player has started.</summary>
public class TurnNumberValue : Value
{
    public override int GetValue(
        GameState state, PlayerInfo player, RuntimeCard? EffectedCard, RuntimeCard? initialCard, int abilityID) =>
        player.numTurn;
}
