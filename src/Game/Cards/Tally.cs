namespace Korvu.Cards;

/// <summary>Adds up what comes in one moment, a blow and all that it sets off, where only one number can be shown for it.</summary>
sealed class Tally
{
    const double Moment = 0.5;

    int sum;
    double last = double.NegativeInfinity;

    /// <summary>Whether somebody loses or gains back what he has just gained or lost.</summary>
    public bool IsReversedBy(int change, double now) => now - last < Moment && sum * change < 0;

    public int Add(int change, double now)
    {
        sum = now - last < Moment ? sum + change : change;
        last = now;
        return sum;
    }
}
