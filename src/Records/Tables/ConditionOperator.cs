/*
 * Numbers the comparisons symmetrically: 4 minus a value gives the mirrored one, so LessThan
 * becomes GreaterThan.
 */
namespace Varnkit;

public enum ConditionOperator
{
    LessThan = 0, LessThanOrEqualTo = 1, EqualTo = 2,
    GreaterThanOrEqualTo = 3, GreaterThan = 4
}
