namespace Korvu.Cards;

/// <summary>
/// Adds up changes that happen almost at the same time, such as an attack and its effects, because only one number can
/// be shown.
/// </summary>
sealed class RecentChangeSum
{
    const double LongestGap = 0.5;

    int sum;
    double last = double.NegativeInfinity;

    /// <summary>Whether this change goes in the opposite direction of a very recent one.</summary>
    public bool IsReversedBy(int change, double now) => now - last < LongestGap && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - last < LongestGap ? sum + change : change;
        last = now;
        return sum;
    }
}
