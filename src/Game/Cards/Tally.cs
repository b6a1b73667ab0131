namespace Korvu.Cards;

/// <summary>
/// Adds up changes that happen almost at the same time, such as a blow and its effects, because only one number can be
/// shown.
/// </summary>
sealed class Tally
{
    const double Moment = 0.5;

    int sum;
    double last = double.NegativeInfinity;

    /// <summary>Whether this change goes in the opposite direction of a very recent one.</summary>
    public bool IsReversedBy(int change, double now) => now - last < Moment && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - last < Moment ? sum + change : change;
        last = now;
        return sum;
    }
}
