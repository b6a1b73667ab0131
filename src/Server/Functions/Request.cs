using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.Functions;

/// <summary>Reads the parameter of a call. Nulls are taken out first, so that no function meets one where it wants a value.</summary>
public static class Request
{
    public static T Read<T>(string parameter) => RecordJson.ReadRequest<T>(WithoutNulls(JToken.Parse(parameter)).ToString(Formatting.None));

    // Built anew: taking them out one by one would let a single request of nothing but nulls keep the server busy for long.
    static JToken WithoutNulls(JToken token) => token switch
    {
        JObject record => new JObject(record.Properties().Where(property => property.Value.Type != JTokenType.Null)
            .Select(property => new JProperty(property.Name, WithoutNulls(property.Value)))),
        JArray list => new JArray(list.Where(item => item.Type != JTokenType.Null).Select(WithoutNulls)),
        _ => token,
    };
}
