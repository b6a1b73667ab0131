namespace Korvu.Cards;

/// <summary>
/// Adds up changes of life that happen almost at the same time, for example by an attack and its effects. The player
/// sees only the sum.
/// </summary>
sealed class RecentChangeSum
{
    const double MaxSecondsBetweenChanges = 0.5;

    int sum;
    double lastChangeTime = double.NegativeInfinity;

    /// <summary>Whether life has just changed in the opposite direction.</summary>
    public bool IsReversedBy(int change, double now) =>
        now - lastChangeTime < MaxSecondsBetweenChanges && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - lastChangeTime < MaxSecondsBetweenChanges ? sum + change : change;
        lastChangeTime = now;
        return sum;
    }
}
