/*
 * Keeps statistic values by name and remembers which ones changed, so that GetStats can return
 * just those as updates.
 */
namespace Korvu.Game.PlayerData;

public sealed class LocalStatisticData
{
    readonly Dictionary<string, int> statsDict = [];
    readonly List<string> changedStats = [];

    /// <summary>
    /// With markChanged false the value is stored, but an earlier mark stays.
    /// </summary>
    public void UpdateStat(string key, int newValue, bool markChanged)
    {
        statsDict[key] = newValue;
        if (markChanged && !changedStats.Contains(key))
            changedStats.Add(key);
    }

    /// <summary>
    /// A missing statistic counts as 0, so adding 5 stores 5.
    /// </summary>
    public void AddToStat(string key, int amount, bool markChanged) =>
        UpdateStat(key, GetStat(key) + amount, markChanged);

    public bool ContainsStat(string key) => statsDict.ContainsKey(key);

    public int GetStat(string key) => statsDict.GetValueOrDefault(key);

    public bool HasChanges() => changedStats.Count > 0;

    public List<StatisticUpdate> GetStats(bool clear)
    {
        var stats =
            changedStats.ConvertAll(key => new StatisticUpdate { StatisticName = key, Value = statsDict[key] });
        // Clears only the marks; the values stay readable.
        if (clear)
            changedStats.Clear();
        return stats;
    }
}
