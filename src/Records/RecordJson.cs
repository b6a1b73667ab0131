/*
 * Reads and writes JSON in two forms: records follow their JSON attributes, while function
 * parameters use the member names from the code and leave out null members. Both ways of reading
 * end in one private method, which turns failures into an exception that names the expected type.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Korvu.Records;

/// <summary>
/// If a record's constructor puts elements into a list, reading keeps them and adds those from the JSON.
/// </summary>
public static class RecordJson
{
    static readonly JsonSerializerSettings recordSettings = new() { CheckAdditionalContent = true };
    /// <summary>
    /// The resolver caches what it learns about each type, so these settings are shared instead of
    /// being created per call.
    /// </summary>
    static readonly JsonSerializerSettings parameterSettings = new()
    {
        ContractResolver = new MemberNameResolver(), NullValueHandling = NullValueHandling.Ignore,
        CheckAdditionalContent = true,
    };

    public static T Read<T>(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        return Read<T>(reader, recordSettings);
    }

    public static string Write(object record) => JsonConvert.SerializeObject(record, recordSettings);

    /// <summary>
    /// The reader must end after the parameter, since further content counts as an error.
    /// </summary>
    public static T ReadFunctionParameter<T>(JsonReader reader) => Read<T>(reader, parameterSettings);

    /// <summary>
    /// A null parameter is written as "null", which ReadFunctionParameter rejects.
    /// </summary>
    public static string WriteFunctionParameter(object? parameter) =>
        JsonConvert.SerializeObject(parameter, parameterSettings);

    static T Read<T>(JsonReader reader, JsonSerializerSettings settings)
    {
        try
        {
            // This exception is caught below as well, so the caller sees "Not a X: The text is
            // empty or null." with the type's name for X.
            return JsonSerializer.CreateDefault(settings).Deserialize<T>(reader)
                ?? throw new JsonSerializationException("The text is empty or null.");
        }
        catch (JsonException error)
        {
            throw new JsonSerializationException($"Not a {typeof(T).Name}: {error.Message}", error);
        }
    }

    /// <summary>Includes all public members under their own names, even if their attributes say otherwise.</summary>
    class MemberNameResolver : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            // The base method applies the attributes, so the name and the ignored flag have to be
            // overwritten after it.
            var property = base.CreateProperty(member, memberSerialization);
            property.PropertyName = member.Name;
            property.Ignored = false;
            return property;
        }
    }
}
