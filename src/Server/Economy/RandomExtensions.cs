namespace Korvu.Server.Economy;

/// <summary>Draws by weight.</summary>
public static class RandomExtensions
{
    /// <summary>An item, each as likely as its weight among all.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        var ticket = random.Next(items.Sum(weight));
        return items.First(item => (ticket -= weight(item)) < 0);
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
