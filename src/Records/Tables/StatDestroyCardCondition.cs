using Korvu.Records;

namespace Varnkit;

/// <summary>A card leaves the board when this comparison of its stat becomes true, such as Life &lt;= 0.</summary>
public class StatDestroyCardCondition : DestroyCardCondition
{
    [NamedBy(typeof(GameEnums.CardStatsEnum))] public int statId;
    public ConditionOperator op;
    public int value;
}
