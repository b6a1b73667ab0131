using Korvu.Records;

namespace Varnkit;

/// <summary>The card goes when its stat compares true with the value.</summary>
public class StatDestroyCardCondition : DestroyCardCondition
{
    [NamedBy(typeof(GameEnums.CardStatsEnum))] public int statId;
    public ConditionOperator op;
    public int value;
}
