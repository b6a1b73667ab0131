using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A Korvu that a player owns.</summary>
    public class KavomariCharacterPlayfabData
    {
        [JsonProperty("A")] public int kavomariID;

        /// <summary>
        /// The Korvu's traits, such as its hat. Each trait has its own card set, whose id is stored here.
        /// </summary>
        [JsonProperty("B")] public List<int> kavomariAttributes = [];
        [JsonProperty("C")] public string korvuName = "";
        [JsonProperty("D"), EnumValue(typeof(GameEnums.DisciplineEnum))] public int diciplineID;
        [JsonProperty("F")] public bool hasCompletedKorvuCreation = true;
    }
}
