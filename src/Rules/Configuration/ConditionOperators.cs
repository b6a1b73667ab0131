namespace Varnkit;

public static class ConditionOperators
{
    public static bool IsTrue(this ConditionOperator op, int actual, int value) => op switch
    {
        ConditionOperator.LessThan => actual < value,
        ConditionOperator.LessThanOrEqualTo => actual <= value,
        ConditionOperator.EqualTo => actual == value,
        ConditionOperator.GreaterThanOrEqualTo => actual >= value,
        ConditionOperator.GreaterThan => actual > value,
        _ => false,
    };

    public static string GetReadableConditionOperator(ConditionOperator op) => op switch
    {
        ConditionOperator.LessThan => "<",
        ConditionOperator.LessThanOrEqualTo => "<=",
        ConditionOperator.EqualTo => "==",
        ConditionOperator.GreaterThanOrEqualTo => ">=",
        _ => ">",
    };
}
