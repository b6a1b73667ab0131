namespace Varnkit;

/// <summary>Currently unused.</summary>
public class PlayerStatCondition : PlayerCondition
{
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(PlayerInfo player) => op.IsTrue(player.stats[statId].effectiveValue, value);
}
