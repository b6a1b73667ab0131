namespace Varnkit;

/// <summary>Currently unused, because no card has a condition.</summary>
public class CardStatCondition : CardCondition
{
    /// <summary>The condition ignores the type of the card.</summary>
    public int cardTypeId;
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(RuntimeCard card) => op.IsTrue(card.stats[statId].effectiveValue, value);
}
