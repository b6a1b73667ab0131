using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvell.GameFramework;

/// <summary>
/// Stores one object per type. All objects together can be converted to JSON and back. Currently unused: the player's
/// data is on the server, and everything else is in the preferences.
/// </summary>
public static class GlobalGameState
{
    const string TypeMember = "$type";

    static readonly Dictionary<Type, object> stateData = [];
    static readonly Dictionary<string, Type> declaredTypes = [];

    /// <summary>Allows reading objects of this type. Other types in a JSON text are rejected.</summary>
    public static void Declare<T>() where T : new() => declaredTypes[typeof(T).FullName!] = typeof(T);

    /// <summary>Returns the object of this type, and creates it first if necessary.</summary>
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
            json.AddFirst(new JProperty(TypeMember, data.GetType().FullName));
            return json;
        });
        return new JArray(objects).ToString(Formatting.None);
    }

    /// <summary>Replaces all objects with those in the JSON text.</summary>
    public static void DeserializeData(string _json)
    {
        var objects = (JToken.Parse(_json) as JArray ?? []).Select(Read).ToList();
        stateData.Clear();
        foreach (var data in objects)
            if (!stateData.TryAdd(data.GetType(), data))
                throw new InvalidOperationException(
                    $"Multiple objects with the same type ({data.GetType().Name}) parsed from JSON data");
    }

    static object Read(JToken json)
    {
        var name = (string?)json[TypeMember] ?? "";
        return declaredTypes.TryGetValue(name, out var type)
            ? json.ToObject(type)!
            : throw new InvalidOperationException($"'{name}' is not declared as global state data");
    }
}
