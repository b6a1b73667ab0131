/*
 * Copies the dictionary into two parallel lists just before Json.NET writes it and refills the
 * dictionary from them after reading. For example, 1 = a and 2 = b are stored as keys [1, 2] and
 * values [a, b]. Between those moments the lists aren't kept up to date.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Quorvell;

/// <summary>A dictionary that JSON stores as two lists, so that keys need not be strings. Currently unused.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class SerialisableDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    [JsonProperty] List<TKey> keys = [];
    [JsonProperty] List<TValue> values = [];

    public SerialisableDictionary() { }

    public SerialisableDictionary(SerialisableDictionary<TKey, TValue> _other) : base(_other) { }

    [OnSerializing]
    internal void OnBeforeSerialise(StreamingContext context) => (keys, values) = ([.. Keys], [.. Values]);

    [OnDeserialized]
    internal void OnAfterDeserialise(StreamingContext context)
    {
        Clear();
        if (keys.Count != values.Count)
            throw new InvalidOperationException(
                $"There are {keys.Count} keys and {values.Count} values after deserialisation. "
                + "Make sure that both key and value types are serialisable.");
        // Pairs by position; Add throws if a key occurs twice.
        foreach (var (key, value) in keys.Zip(values))
            Add(key, value);
    }
}
