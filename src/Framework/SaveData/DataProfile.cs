/*
 * Holds int, float, string and bool values under string keys. The lookup dictionary is the working
 * copy, which the read and write methods use; keyedData is the form that is serialised.
 * ProcessPreSerialisation copies the lookup to the array, and ProcessPostDeserialisation or the
 * first access rebuilds the lookup from it. Saving itself is left to the listeners of
 * OnSaveProfile.
 */
using System.Globalization;
using Newtonsoft.Json;
using Quorvell.Data;

namespace Quorvell.SaveData;

/// <summary>The content of a saved file. Currently unused: the server stores the player's data.</summary>
public class DataProfile : IKeyedData
{
    /// <summary>
    /// Json.NET gives members order -1 by default, so -2 puts this one ahead of members without an
    /// order.
    /// </summary>
    [JsonProperty(Order = -2)] public KeyedData[]? keyedData;

    Dictionary<string, TypedData>? keyedDataLookup;

    public delegate bool OnSaveProfileDel(DataProfile _profile);

    /// <summary>Listeners return whether they have saved the profile.</summary>
    public event OnSaveProfileDel? OnSaveProfile;

    public string Name { get; set; } = "";

    public bool IsManaged { get; internal set; }

    Dictionary<string, TypedData> Lookup
    {
        get
        {
            if (keyedDataLookup is null)
                RegenerateKeyedDataLookup();
            return keyedDataLookup;
        }
    }

    public bool ContainsKey(string _key) => Lookup.ContainsKey(_key);

    public bool DeleteKey(string _key) => Lookup.Remove(_key);

    /// <summary>
    /// Leaves an empty lookup rather than null, so the old entries in keyedData aren't read again.
    /// </summary>
    public void ClearKeys() => Lookup.Clear();

    public int ReadKeyedInt(string _key, int _defaultValue = 0) => Read(_key, KeyedDataType.Int, _defaultValue);

    public float ReadKeyedFloat(string _key, float _defaultValue = 0) => Read(_key, KeyedDataType.Float, _defaultValue);

    public string ReadKeyedString(string _key, string _defaultValue = "") =>
        Read(_key, KeyedDataType.String, _defaultValue);

    public bool ReadKeyedBool(string _key, bool _defaultValue = false) => Read(_key, KeyedDataType.Bool, _defaultValue);

    public bool WriteKey(string _key, int _value) => Write(_key, KeyedDataType.Int, _value);

    public bool WriteKey(string _key, float _value) => Write(_key, KeyedDataType.Float, _value);

    public bool WriteKey(string _key, string _value) => Write(_key, KeyedDataType.String, _value);

    public bool WriteKey(string _key, bool _value) => Write(_key, KeyedDataType.Bool, _value);

    public bool SaveProfile()
    {
        var isSaved = false;
        // The |= operator doesn't short-circuit, so listeners are still called after one has
        // saved. Without listeners the result is false.
        foreach (var listener in Delegate.EnumerateInvocationList(OnSaveProfile))
            isSaved |= listener(this);
        return isSaved;
    }

    /// <summary>
    /// An override must call this, or changes made through WriteKey and DeleteKey don't reach the
    /// array.
    /// </summary>
    public virtual void ProcessPreSerialisation() => keyedData =
        [.. Lookup.Select(entry =>
            new KeyedData { key = entry.Key, type = entry.Value.type, data = ToText(entry.Value) })];

    public virtual void ProcessPostDeserialisation() => RegenerateKeyedDataLookup();

    public override string ToString() => Name;

    [MemberNotNull(nameof(keyedDataLookup))]
    protected void RegenerateKeyedDataLookup()
    {
        keyedDataLookup = [];
        foreach (var entry in keyedData ?? [])
        {
            // Null is tested first, as TryGetValue throws on a null key. The first usable entry of
            // a key wins: with a = 1 and then a = 2, 1 is kept. An entry that can't be parsed
            // isn't stored, so a later one with the same key can still be used.
            if (entry.key is null)
                QVLog.Error($"{this} contains keyed data with a null key value. Skipping");
            else if (keyedDataLookup.TryGetValue(entry.key, out var existing))
                QVLog.Error($"{this} contains a duplicate key value '{entry.key}'. "
                    + $"The following value '{entry.data}' will be dropped in favour of {existing.data}");
            else if (Parse(entry) is { } value)
                keyedDataLookup[entry.key] = new TypedData(entry.type, value);
            else if (Enum.IsDefined(entry.type))
                QVLog.Error($"{this} failed to parse the data '{entry.data}' stored under the key '{entry.key}' "
                    + $"to {Describe(entry.type)}. Skipping");
            else
                QVLog.Error($"{this} contains the keyed data '{entry.key}' with an unknown data type "
                    + $"{(int)entry.type}. Skipping");
        }
    }

    /// <summary>
    /// The invariant culture keeps the decimal point the same on every system, as Parse expects.
    /// Floats are written with seven significant digits: 1.23456789 becomes 1.234568.
    /// </summary>
    static string ToText(TypedData value) => value.data is float number
        ? number.ToString("G7", CultureInfo.InvariantCulture)
        : Convert.ToString(value.data, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// Null means failure, for example for the int text "3000000000", which is out of range. A
    /// string can't fail, as missing text becomes an empty one.
    /// </summary>
    static object? Parse(KeyedData entry) => entry.type switch
    {
        KeyedDataType.Int
            when int.TryParse(entry.data, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) => number,
        KeyedDataType.Float
            when float.TryParse(entry.data, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) => number,
        KeyedDataType.Bool when bool.TryParse(entry.data, out var boolean) => boolean,
        KeyedDataType.String => entry.data ?? "",
        _ => null,
    };

    static string Describe(KeyedDataType type) => type switch
    {
        KeyedDataType.Int => "an integer",
        KeyedDataType.Float => "a float",
        _ => "a bool",
    };

    /// <summary>
    /// The type must match exactly, with no conversion: an int 5 read as a float gives the
    /// fallback. This also keeps the unboxing cast from throwing.
    /// </summary>
    T Read<T>(string key, KeyedDataType type, T fallback) =>
        Lookup.TryGetValue(key, out var value) && value.type == type ? (T)value.data! : fallback;

    bool Write(string key, KeyedDataType type, object? value)
    {
        // Replaces an existing value even if its type differs. Only memory changes until the
        // profile is saved.
        Lookup[key] = new TypedData(type, value);
        return true;
    }
}
