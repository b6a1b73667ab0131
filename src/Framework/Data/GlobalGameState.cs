/*
 * Keeps shared state as one object per type and converts all of it to and from a JSON array.
 * GetData creates an object when its type is first asked for. SerializeData writes the full type
 * name into each entry and DeserializeData uses it to pick the type, so AllowDeserializing must
 * have been called for the types in the text before loading.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvell.GameFramework;

/// <summary>Stores one object of each type. Currently unused.</summary>
public static class GlobalGameState
{
    const string TypePropertyName = "$type";

    static readonly Dictionary<Type, object> stateData = [];
    static readonly Dictionary<string, Type> deserializableTypes = [];

    public static void AllowDeserializing<T>() where T : new() => deserializableTypes[typeof(T).FullName!] = typeof(T);

    public static T GetData<T>() where T : new()
    {
        if (!stateData.TryGetValue(typeof(T), out var data))
            stateData[typeof(T)] = data = new T();
        return (T)data;
    }

    public static string SerializeData()
    {
        var objects = stateData.Values.Select(data =>
        {
            var json = JObject.FromObject(data);
            json.AddFirst(new JProperty(TypePropertyName, data.GetType().FullName));
            return json;
        });
        return new JArray(objects).ToString(Formatting.None);
    }

    public static void DeserializeData(string _json)
    {
        // ToList reads all entries before the old state is cleared, so an entry that cannot be
        // read leaves that state as it was. JSON that is not an array counts as empty and clears
        // everything.
        var objects = (JToken.Parse(_json) as JArray ?? []).Select(ReadObject).ToList();
        // Objects obtained from GetData earlier are no longer part of the state after this, so
        // callers have to fetch them again.
        stateData.Clear();
        foreach (var data in objects)
            if (!stateData.TryAdd(data.GetType(), data))
                throw new InvalidOperationException(
                    $"Multiple objects with the same type ({data.GetType().Name}) parsed from JSON data");
    }

    static object ReadObject(JToken json)
    {
        var typeName = (string?)json[TypePropertyName] ?? "";
        // The text can select only registered types, not any class by its name.
        return deserializableTypes.TryGetValue(typeName, out var type)
            ? json.ToObject(type)!
            : throw new InvalidOperationException($"'{typeName}' is not declared as global state data");
    }
}
