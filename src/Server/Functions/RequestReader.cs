using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>
/// Reads the JSON of a request. Ignores null values, also in lists, so that functions need not check for them.
/// </summary>
public static class RequestReader
{
    public static T Read<T>(string parameter)
    {
        using var reader = new NullSkippingReader(parameter);
        return RecordJson.ReadFunctionParameter<T>(reader);
    }

    // Skips only the nulls in lists.
    sealed class NullSkippingReader(string text) : JsonTextReader(new StringReader(text))
    {
        public override bool Read()
        {
            var followsPropertyName = TokenType == JsonToken.PropertyName;
            while (base.Read())
                if (TokenType != JsonToken.Null || followsPropertyName)
                    return true;
            return false;
        }
    }
}
