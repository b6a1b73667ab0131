using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Reads the parameter of a call without its null values, so that functions need not check for them.</summary>
public static class Request
{
    public static T Read<T>(string parameter)
    {
        using var reader = new NullSkippingReader(parameter);
        return RecordJson.ReadRequest<T>(reader);
    }

    // Skips null items in lists. The serializer itself already skips null properties.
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
