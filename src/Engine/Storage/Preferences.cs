/*
 * Keeps settings as a JSON object in memory and writes them to a file shortly after a change. The
 * typed getters and setters go through Get and Set. A change sets nextSaveTime, and SaveWhenDue,
 * which must be called regularly, runs Save once that time is reached. If neither the file nor its
 * backup can be parsed, the object starts empty.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvu.Engine.Storage;

/// <summary>Changes are saved automatically.</summary>
public sealed class Preferences
{
    const double SaveDelaySeconds = 0.75, RetryDelaySeconds = 10;

    // A file with duplicate keys counts as damaged. Otherwise, reading a value would cause an exception.
    static readonly JsonDocumentOptions UniqueKeys = new() { AllowDuplicateProperties = false };

    readonly string? path;
    readonly GameClock clock;
    readonly JsonObject values;
    double? nextSaveTime;

    /// <param name="path">Null to keep the values only in memory.</param>
    public Preferences(GameClock clock, string? path = null)
    {
        this.clock = clock;
        this.path = path;
        values = path is null ? []
            : SafeFile.Read(path, bytes => JsonNode.Parse(bytes, documentOptions: UniqueKeys) as JsonObject) ?? [];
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
        // The first unsaved change sets the time and later ones keep it, so a stream of changes
        // cannot put off the save.
        if (values.Remove(key))
            nextSaveTime ??= clock.UnscaledNow + SaveDelaySeconds;
    }

    public void Clear()
    {
        values.Clear();
        nextSaveTime ??= clock.UnscaledNow + SaveDelaySeconds;
    }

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
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences cannot be written: {exception.Message}");
            // The values are still unsaved. Changes made before the retry keep this time.
            nextSaveTime = clock.UnscaledNow + RetryDelaySeconds;
        }
    }

    internal void SaveWhenDue()
    {
        // The comparison is false while nextSaveTime is null, which means that nothing is unsaved.
        if (clock.UnscaledNow >= nextSaveTime)
            Save();
    }

    /// <summary>
    /// A missing key, a JSON null and a value that does not convert give the fallback: if 2.5 is
    /// stored, GetInt returns the fallback.
    /// </summary>
    T Get<T>(string key, T fallback) =>
        values.TryGetPropertyValue(key, out var node) && node is JsonValue value
            && value.TryGetValue(out T? typedValue) ? typedValue : fallback;

    void Set(string key, JsonElement value)
    {
        // A JsonElement converts like a value read from the file, so an int that was just set can
        // be read as a float too.
        values[key] = JsonValue.Create(value);
        nextSaveTime ??= clock.UnscaledNow + SaveDelaySeconds;
    }
}
