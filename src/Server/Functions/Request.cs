using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Reads the parameter of a call and skips null values, so that functions need not check for them.</summary>
public static class Request
{
    public static T Read<T>(string parameter)
    {
        using var reader = new NullSkippingReader(parameter);
        return RecordJson.ReadRequest<T>(reader);
    }

    // The serializer already skips null properties, but not null items in lists.
    sealed class NullSkippingReader(string text) : JsonTextReader(new StringReader(text))
    {
        public override bool Read()
        {
            var isMember = TokenType == JsonToken.PropertyName;
            while (base.Read())
                if (TokenType != JsonToken.Null || isMember)
                    return true;
            return false;
        }
    }
}
