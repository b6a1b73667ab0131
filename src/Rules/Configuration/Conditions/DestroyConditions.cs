namespace Varnkit;

public static class DestroyConditions
{
    public static bool IsTrue(this StatDestroyCardCondition condition, RuntimeCard card) =>
        condition.op.IsTrue(card.stats[condition.statId].effectiveValue, condition.value);
}
