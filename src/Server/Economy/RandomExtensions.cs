/*
 * Picks random items from a list, by weight or evenly; an empty list makes either method throw.
 */
namespace Korvu.Server.Economy;

public static class RandomExtensions
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> items, Func<T, int> getWeight)
    {
        var number = random.Next(items.Sum(getWeight));
        // With weights 2 and 3, the numbers 0 and 1 pick the first item, and 2 to 4 the second.
        return items.First(item => (number -= getWeight(item)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
