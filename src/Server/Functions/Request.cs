using Korvu.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.Functions;

/// <summary>Reads the parameter of a call. Nulls are taken out first, so that no function meets one where it wants a value.</summary>
public static class Request
{
    public static T Read<T>(string parameter) => RecordJson.ReadRequest<T>(WithoutNulls(JToken.Parse(parameter)).ToString(Formatting.None));

    private static JToken WithoutNulls(JToken token)
    {
        if (token is JContainer container)
            foreach (var value in container.DescendantsAndSelf().OfType<JValue>().Where(value => value.Type == JTokenType.Null).ToList())
                (value.Parent is JProperty property ? property : (JToken)value).Remove();
        return token;
    }
}
