namespace Korvu.Server.Economy;

public static class RandomExtensions
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        var number = random.Next(items.Sum(weight));
        return items.First(item => (number -= weight(item)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
