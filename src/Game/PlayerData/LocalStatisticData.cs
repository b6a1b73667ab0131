namespace Korvu.Game.PlayerData;

/// <summary>The player's statistics, and a list of those that have to be sent to the server.</summary>
public sealed class LocalStatisticData
{
    readonly Dictionary<string, int> statsDict = [];
    readonly List<string> changedStats = [];

    public void UpdateStat(string key, int newValue, bool markChanged)
    {
        statsDict[key] = newValue;
        if (markChanged && !changedStats.Contains(key))
            changedStats.Add(key);
    }

    public void AddToStat(string key, int amount, bool markChanged) =>
        UpdateStat(key, GetStat(key) + amount, markChanged);

    public bool ContainsStat(string key) => statsDict.ContainsKey(key);

    public int GetStat(string key) => statsDict.GetValueOrDefault(key);

    public bool HasChanges() => changedStats.Count > 0;

    /// <summary>Returns the statistics that have to be sent, in the order of their first change.</summary>
    public List<StatisticUpdate> GetStats(bool clear)
    {
        var stats =
            changedStats.ConvertAll(name => new StatisticUpdate { StatisticName = name, Value = statsDict[name] });
        if (clear)
            changedStats.Clear();
        return stats;
    }
}
