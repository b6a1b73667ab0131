using Korvu.Records;

namespace Varnkit;

/// <summary>Compares a stat of the card with a value, as in Life &lt;= 0.</summary>
public class StatDestroyCardCondition : DestroyCardCondition
{
    [EnumValue(typeof(GameEnums.CardStatsEnum))] public int statId;
    public ConditionOperator op;
    public int value;
}
