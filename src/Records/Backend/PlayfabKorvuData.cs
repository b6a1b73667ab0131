using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// How likely players are to get a certain creature. Currently unused: all creatures are equally likely.
    /// </summary>
    public class PlayfabKorvuData
    {
        [JsonProperty("A")] public int id;
        [JsonProperty("B")] public List<int> atts = [];
        [JsonProperty("C")] public int sumWeighting;
        [JsonProperty("D"), NamedBy(typeof(GameEnums.KorvuRarityEnum))] public int rarity;
    }
}
