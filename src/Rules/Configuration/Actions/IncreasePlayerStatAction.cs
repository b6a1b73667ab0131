namespace Varnkit;

/// <summary>Currently unused.</summary>
public class IncreasePlayerStatAction : GameAction
{
    public int statId;
    public required Value value;

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID) =>
        player.stats[statId].baseValue += value.GetValue(state, player, card, intialCard, abilityID);
}
