using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvu.Engine.Storage;

/// <summary>
/// Small values that are stored locally by key. If a value does not have the requested type, it counts as missing.
/// Changes are saved within a second and at the end of the game.
/// </summary>
public sealed class Preferences
{
    const double SaveDelay = 0.75;

    // Rejects a file with duplicate keys, which would otherwise cause an exception later.
    static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    readonly string? path;
    readonly GameClock clock;
    readonly JsonObject values;
    double? nextSaveTime;

    /// <summary>Opens the file with the preferences. Without a file, the values are only kept in memory.</summary>
    public Preferences(GameClock clock, string? path = null)
    {
        this.clock = clock;
        this.path = path;
        values = path is null ? []
            : SafeFile.Read(path, bytes => JsonNode.Parse(bytes, documentOptions: Strict) as JsonObject) ?? [];
    }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);

    public string GetString(string key, string fallback = "") => Get(key, fallback);

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetFloat(string key, float value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetString(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void Delete(string key)
    {
        if (values.Remove(key))
            nextSaveTime ??= clock.RealNow + SaveDelay;
    }

    public void Clear()
    {
        values.Clear();
        nextSaveTime ??= clock.RealNow + SaveDelay;
    }

    /// <summary>Saves all changes immediately.</summary>
    public void Save()
    {
        if (nextSaveTime is null)
            return;
        nextSaveTime = null;
        if (path is null)
            return;
        try
        {
            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences cannot be written: {error.Message}");
            nextSaveTime = clock.RealNow + 10;
        }
    }

    internal void SaveWhenDue()
    {
        if (clock.RealNow >= nextSaveTime)
            Save();
    }

    T Get<T>(string key, T fallback) =>
        values.TryGetPropertyValue(key, out var node) && node is JsonValue value
            && value.TryGetValue(out T? found) ? found : fallback;

    void Set(string key, JsonElement value)
    {
        values[key] = JsonValue.Create(value);
        nextSaveTime ??= clock.RealNow + SaveDelay;
    }
}
