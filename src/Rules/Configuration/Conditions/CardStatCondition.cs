namespace Varnkit;

/// <summary>Currently unused.</summary>
public class CardStatCondition : CardCondition
{
    public int cardTypeId;
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(RuntimeCard card) => op.IsTrue(card.stats[statId].effectiveValue, value);
}
