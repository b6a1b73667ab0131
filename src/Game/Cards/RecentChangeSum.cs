namespace Korvu.Cards;

/// <summary>
/// Adds up changes that happen almost at the same time, such as an attack and its effects, because only one number can
/// be shown.
/// </summary>
sealed class RecentChangeSum
{
    const double MaxGap = 0.5;

    int sum;
    double lastTime = double.NegativeInfinity;

    /// <summary>Whether this change goes in the opposite direction of a very recent change.</summary>
    public bool IsReversedBy(int change, double now) => now - lastTime < MaxGap && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - lastTime < MaxGap ? sum + change : change;
        lastTime = now;
        return sum;
    }
}
