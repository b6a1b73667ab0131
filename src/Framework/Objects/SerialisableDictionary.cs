using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Quorvell;

/// <summary>
/// A dictionary that is saved as two lists, so that any type can be a key. Currently unused: the game's records are
/// saved as JSON, which supports dictionaries.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public class SerialisableDictionary<T, K> : Dictionary<T, K> where T : notnull
{
    [JsonProperty] List<T> keys = [];
    [JsonProperty] List<K> values = [];

    public SerialisableDictionary() { }

    public SerialisableDictionary(SerialisableDictionary<T, K> _other) : base(_other) { }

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
        foreach (var (key, value) in keys.Zip(values))
            Add(key, value);
    }
}
