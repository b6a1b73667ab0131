using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Korvu.Records;

/// <summary>
/// Converts records to JSON and back. The server's records have short names, which are defined by attributes.
/// Parameters of calls use the names of the members. Reading starts with a new record: missing members keep their
/// default values, and list elements are added to the default ones.
/// </summary>
public static class RecordJson
{
    static readonly JsonSerializerSettings storedSettings = new() { CheckAdditionalContent = true };
    static readonly JsonSerializerSettings requestSettings = new()
    {
        ContractResolver = new MemberNameResolver(), NullValueHandling = NullValueHandling.Ignore,
        CheckAdditionalContent = true,
    };

    /// <summary>Reads a stored record or a reply.</summary>
    public static T Read<T>(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        return Read<T>(reader, storedSettings);
    }

    public static string Write(object record) => JsonConvert.SerializeObject(record, storedSettings);

    /// <summary>Reads the parameter of a call.</summary>
    public static T ReadRequest<T>(JsonReader reader) => Read<T>(reader, requestSettings);

    public static string WriteRequest(object? parameter) => JsonConvert.SerializeObject(parameter, requestSettings);

    static T Read<T>(JsonReader reader, JsonSerializerSettings settings)
    {
        try
        {
            return JsonSerializer.CreateDefault(settings).Deserialize<T>(reader)
                ?? throw new JsonSerializationException("The text is empty or null.");
        }
        catch (JsonException error)
        {
            throw new JsonSerializationException($"Not a {typeof(T).Name}: {error.Message}", error);
        }
    }

    /// <summary>Writes all public members under their own names, including computed ones.</summary>
    class MemberNameResolver : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            property.PropertyName = member.Name;
            property.Ignored = false;
            return property;
        }
    }
}
