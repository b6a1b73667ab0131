using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The contents of a card pack.</summary>
    public class PackRewardData
    {
        [JsonProperty("A")] public string packItemID = "";

        /// <summary>How often a pack has these contents. 4 means every fourth pack.</summary>
        [JsonProperty("B")] public int OneinX;
        [JsonProperty("C")] public List<CardPool> allCardPools = [];
    }
}
