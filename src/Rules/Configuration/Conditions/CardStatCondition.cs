namespace Varnkit;

/// <summary>Currently unused, because no card has a condition.</summary>
public class CardStatCondition : CardCondition
{
    /// <summary>Has no effect: the condition applies to cards of all types.</summary>
    public int cardTypeId;
    public int statId;
    public ConditionOperator op;
    public int value;

    public override bool IsTrue(RuntimeCard card) => op.IsTrue(card.stats[statId].effectiveValue, value);
}
