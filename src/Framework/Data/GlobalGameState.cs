using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvell.GameFramework;

/// <summary>
/// One object of each type for the whole run, which can be written as JSON and read back.
/// Idle: the player's data lies on the server, and the rest in the preferences.
/// </summary>
public static class GlobalGameState
{
    const string TypeMember = "$type";

    static readonly Dictionary<Type, object> stateData = [];
    static readonly Dictionary<string, Type> declared = [];

    /// <summary>Lets objects of this type be read back. A text can name no other type.</summary>
    public static void Declare<T>() where T : new() => declared[typeof(T).FullName!] = typeof(T);

    /// <summary>The object of this type, made when it is first asked for.</summary>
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

    /// <summary>Replaces everything by what the text holds.</summary>
    public static void DeserializeData(string _json)
    {
        var objects = (JToken.Parse(_json) as JArray ?? []).Select(Read).ToList();
        stateData.Clear();
        foreach (var data in objects)
            if (!stateData.TryAdd(data.GetType(), data))
                throw new InvalidOperationException($"Multiple objects with the same type ({data.GetType().Name}) parsed from JSON data");
    }

    static object Read(JToken json)
    {
        var name = (string?)json[TypeMember] ?? "";
        return declared.TryGetValue(name, out var type)
            ? json.ToObject(type)!
            : throw new InvalidOperationException($"'{name}' is not declared as global state data");
    }
}
