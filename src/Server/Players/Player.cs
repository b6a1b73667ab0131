namespace Korvu.Server.Players;

/// <summary>
/// The stored data of one player, read for a single call. The call changes the records directly. After that, all
/// changes are saved together or not at all.
/// </summary>
public sealed partial class Player(
    string id, long version, long createdMilliseconds, IReadOnlyDictionary<string, string> storedTexts)
{
    readonly Dictionary<string, (object Record, string OriginalText)> openRecords = [];

    public string Id { get; } = id;

    public DateTime Created { get; } = DateTimeOffset.FromUnixTimeMilliseconds(createdMilliseconds).UtcDateTime;

    /// <summary>Whether the account has no data yet.</summary>
    public bool IsNew => storedTexts.Count == 0;

    /// <summary>The statistics that the player's current quests count.</summary>
    public IEnumerable<GameEnums.QuestTrackedStat> CountedStatistics =>
        Quests.allQuests.Values.SelectMany(static period => period.allActiveQuests.Keys)
            .Select(static stat => (GameEnums.QuestTrackedStat)stat);

    internal long Version { get; } = version;

    /// <summary>The stored text of a record, or null.</summary>
    public string? GetStoredText(string key) => storedTexts.GetValueOrDefault(key);

    internal List<(string Key, string Value)> GetChanges() =>
        [.. openRecords.Select(entry => (entry.Key, Value: RecordJson.Write(entry.Value.Record)))
            .Where(entry => entry.Value != openRecords[entry.Key].OriginalText)];

    T GetRecord<T>(string key) where T : class, new()
    {
        if (!openRecords.TryGetValue(key, out var entry))
        {
            var record = storedTexts.TryGetValue(key, out var text) ? RecordJson.Read<T>(text) : new T();
            openRecords[key] = entry = (record, text ?? RecordJson.Write(record));
        }
        return (T)entry.Record;
    }
}
