namespace Korvu.Server.Economy;

/// <summary>Random choices with weights.</summary>
public static class RandomExtensions
{
    /// <summary>Picks an item with a probability in proportion to its weight.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        var ticket = random.Next(items.Sum(weight));
        return items.First(item => (ticket -= weight(item)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
