using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Reads the parameter of a call. Nulls are passed over, so that no function meets one where it wants a value.</summary>
public static class Request
{
    public static T Read<T>(string parameter)
    {
        using var reader = new NullSkippingReader(parameter);
        return RecordJson.ReadRequest<T>(reader);
    }

    // The serializer leaves out members that are null; the items of lists are up to us.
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
