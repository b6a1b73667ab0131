namespace Varnkit;

/// <summary>Currently unused: cards that ship ask for no condition.</summary>
public class CardStatCondition : CardCondition
{
    /// <summary>A note for whoever writes the configuration. The condition ignores it.</summary>
    public int cardTypeId;
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(RuntimeCard card) => op.Holds(card.stats[statId].effectiveValue, value);
}
