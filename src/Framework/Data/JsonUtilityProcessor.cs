/*
 * Converts objects to and from JSON with Newtonsoft.Json, under settings that the public methods
 * share.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quorvell.Data;

public sealed class JsonUtilityProcessor : IJSONProcessor
{
    /// <summary>
    /// The resolver remembers the contract it builds for a type, so sharing one instance avoids
    /// repeated reflection.
    /// </summary>
    static readonly JsonSerializerSettings Settings = new() { ContractResolver = new PublicFieldResolver() };

    public string SerialiseObject(object _obj) => JsonConvert.SerializeObject(_obj, Settings);

    public T? DeserialiseObject<T>(string _json) => JsonConvert.DeserializeObject<T>(_json, Settings);

    public void PopulateObject(object _obj, string _json) => JsonConvert.PopulateObject(_json, _obj, Settings);

    sealed class PublicFieldResolver : DefaultContractResolver
    {
        /// <summary>
        /// Replacing the default list leaves out properties and private fields, even those with a
        /// JSON attribute.
        /// </summary>
        protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
            [.. objectType.GetFields(BindingFlags.Instance | BindingFlags.Public)];
    }
}
