namespace Korvu.Server.Players;

/// <summary>
/// The stored data of one player during one call. Functions change the records directly, and all changes are saved
/// together or not at all.
/// </summary>
public sealed partial class Player(string id, long version, long created, IReadOnlyDictionary<string, string> stored)
{
    readonly Dictionary<string, (object Record, string Before)> opened = [];

    public string Id { get; } = id;

    public DateTime Created { get; } = DateTimeOffset.FromUnixTimeMilliseconds(created).UtcDateTime;

    /// <summary>True during the account's first call.</summary>
    public bool IsNew => stored.Count == 0;

    /// <summary>The statistics that the player's current quests count.</summary>
    public IEnumerable<GameEnums.QuestTrackedStat> CountedStatistics =>
        Quests.allQuests.Values.SelectMany(static period => period.allActiveQuests.Keys)
            .Select(static stat => (GameEnums.QuestTrackedStat)stat);

    internal long Version { get; } = version;

    /// <summary>The stored text of a record, or null.</summary>
    public string? GetStoredText(string key) => stored.GetValueOrDefault(key);

    internal List<(string Key, string Value)> GetChanges() =>
        [.. opened.Select(entry => (entry.Key, Value: RecordJson.Write(entry.Value.Record)))
            .Where(entry => entry.Value != opened[entry.Key].Before)];

    T Record<T>(string key) where T : class, new()
    {
        if (!opened.TryGetValue(key, out var entry))
        {
            var record = stored.TryGetValue(key, out var text) ? RecordJson.Read<T>(text) : new T();
            opened[key] = entry = (record, text ?? RecordJson.Write(record));
        }
        return (T)entry.Record;
    }
}
