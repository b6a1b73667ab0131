/*
 * Keeps one player's stored records as JSON and turns each into an object when it is first asked
 * for. GetRecord hands out the same object every time, so callers change it in place. GetChanges
 * later writes the loaded records as JSON again and returns those that differ from their original
 * text, which PlayerStore then saves.
 */
namespace Korvu.Server.Players;

/// <summary>The stored data of one player. All changes that one request makes are saved together.</summary>
public sealed partial class Player(
    string id, long version, long createdMilliseconds, IReadOnlyDictionary<string, string> jsonByKey)
{
    readonly Dictionary<string, (object Record, string OriginalJson)> loadedRecords = [];

    public string Id { get; } = id;

    public DateTime CreationTime { get; } = DateTimeOffset.FromUnixTimeMilliseconds(createdMilliseconds).UtcDateTime;

    public bool IsNew => jsonByKey.Count == 0;

    public IEnumerable<GameEnums.QuestTrackedStat> ActiveQuestStats =>
        Quests.allQuests.Values.SelectMany(static period => period.allActiveQuests.Keys)
            .Select(static stat => (GameEnums.QuestTrackedStat)stat);

    /// <summary>Increases with every saved change, so that an outdated copy cannot be saved.</summary>
    internal long Version { get; } = version;

    public string? GetStoredJson(string key) => jsonByKey.GetValueOrDefault(key);

    /// <summary>
    /// A record counts as changed if its text differs, even when only the serializer now writes it
    /// differently.
    /// </summary>
    internal List<(string Key, string Value)> GetChanges() =>
        [.. loadedRecords.Select(entry => (entry.Key, Value: RecordJson.Write(entry.Value.Record)))
            .Where(entry => entry.Value != loadedRecords[entry.Key].OriginalJson)];

    T GetRecord<T>(string key) where T : class, new()
    {
        if (!loadedRecords.TryGetValue(key, out var entry))
        {
            var record = jsonByKey.TryGetValue(key, out var json) ? RecordJson.Read<T>(json) : new T();
            // A record that is not stored is compared with its own fresh default, so merely
            // reading it saves nothing.
            loadedRecords[key] = entry = (record, json ?? RecordJson.Write(record));
        }
        return (T)entry.Record;
    }
}
