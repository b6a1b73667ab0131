using Korvu.Records;

namespace Varnkit;

/// <summary>The card is removed if the comparison of its stat with the value is true.</summary>
public class StatDestroyCardCondition : DestroyCardCondition
{
    [NamedBy(typeof(GameEnums.CardStatsEnum))] public int statId;
    public ConditionOperator op;
    public int value;
}
