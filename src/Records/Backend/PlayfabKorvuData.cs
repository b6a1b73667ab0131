/*
 * Stores a Korvu's id, numbers and rarity, the last as an integer from KorvuRarityEnum. Without
 * "B" in the JSON, atts stays empty.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused.</summary>
    public class PlayfabKorvuData
    {
        [JsonProperty("A")] public int id;
        [JsonProperty("B")] public List<int> atts = [];
        [JsonProperty("C")] public int sumWeighting;
        [JsonProperty("D"), EnumValue(typeof(GameEnums.KorvuRarityEnum))] public int rarity;
    }
}
