/*
 * Serialises calls with metadata that System.Text.Json generates at compile time from the
 * attributes on the class. A new kind of call needs its own JsonSerializable attribute, or Write
 * and Read throw for it. The options also make reading strict: a missing required constructor
 * parameter, or null for a non-nullable one, causes a JsonException.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Korvu.Records.Calls;

/// <summary>Converts server calls to JSON and back without reflection, so that the game starts faster.</summary>
[JsonSourceGenerationOptions(RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true)]
[JsonSerializable(typeof(GetAccount))]
[JsonSerializable(typeof(GetCatalogue))]
[JsonSerializable(typeof(GetFriends))]
[JsonSerializable(typeof(GetInventory))]
[JsonSerializable(typeof(GetPlayerData))]
[JsonSerializable(typeof(GetProfile))]
[JsonSerializable(typeof(GetServerTime))]
[JsonSerializable(typeof(GetStatistics))]
[JsonSerializable(typeof(GetTitleData))]
[JsonSerializable(typeof(GrantCurrency))]
[JsonSerializable(typeof(LinkApple))]
[JsonSerializable(typeof(LinkDevice))]
[JsonSerializable(typeof(LinkEmail))]
[JsonSerializable(typeof(PurchaseItem))]
[JsonSerializable(typeof(RegisterForPush))]
[JsonSerializable(typeof(SendRecoveryMail))]
[JsonSerializable(typeof(SetDisplayName))]
[JsonSerializable(typeof(SetLanguage))]
[JsonSerializable(typeof(SignInWithApple))]
[JsonSerializable(typeof(SignInWithDevice))]
[JsonSerializable(typeof(SignInWithEmail))]
public sealed partial class CallJson : JsonSerializerContext
{
    /// <summary>
    /// The runtime type selects the metadata, because the parameter's declared type is only object.
    /// The call must not be null.
    /// </summary>
    public static string Write(object call) => JsonSerializer.Serialize(call, call.GetType(), Default);

    /// <summary>
    /// Returns null only if the JSON is the literal null; malformed JSON throws a JsonException
    /// instead.
    /// </summary>
    public static TCall? Read<TCall>(string json) where TCall : class =>
        (TCall?)JsonSerializer.Deserialize(json, typeof(TCall), Default);
}
