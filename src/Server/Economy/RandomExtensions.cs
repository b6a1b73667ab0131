namespace Korvu.Server.Economy;

/// <summary>Picks random items from lists.</summary>
public static class RandomExtensions
{
    /// <summary>Picks an item with a probability in proportion to its weight.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        var number = random.Next(items.Sum(weight));
        return items.First(item => (number -= weight(item)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
