using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A Korvu that a player owns.</summary>
    public class KavomariCharacterPlayfabData
    {
        [JsonProperty("A")] public int kavomariID;

        /// <summary>
        /// Ids of card sets. For each of its traits, such as a hat, the Korvu can use the cards of one set.
        /// </summary>
        [JsonProperty("B")] public List<int> kavomariAttributes = [];
        [JsonProperty("C")] public string korvuName = "";
        [JsonProperty("D"), EnumValue(typeof(GameEnums.DisciplineEnum))] public int diciplineID;
        [JsonProperty("F")] public bool hasCompletedKorvuCreation = true;
    }
}
