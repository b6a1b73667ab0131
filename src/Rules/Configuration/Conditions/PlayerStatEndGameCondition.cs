namespace Varnkit;

public class PlayerStatEndGameCondition : EndGameCondition
{
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(PlayerInfo player) => op.IsTrue(player.stats[statId].effectiveValue, value);
}
