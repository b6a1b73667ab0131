namespace Korvu.Cards;

/// <summary>Adds up changes of life that follow each other quickly, so that they are shown as one change.</summary>
sealed class RecentChangeSum
{
    const double MaxSecondsBetweenChanges = 0.5;

    int sum;
    double lastChangeTime = double.NegativeInfinity;

    public bool HasOppositeSign(int change, double now) =>
        now - lastChangeTime < MaxSecondsBetweenChanges && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - lastChangeTime < MaxSecondsBetweenChanges ? sum + change : change;
        lastChangeTime = now;
        return sum;
    }
}
