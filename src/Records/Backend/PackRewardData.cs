using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Possible contents of a card pack.</summary>
    public class PackRewardData
    {
        [JsonProperty("A")] public string packItemID = "";

        /// <summary>4 means that every fourth pack that a player opens has these contents.</summary>
        [JsonProperty("B")] public int OneinX;
        [JsonProperty("C")] public List<CardPool> allCardPools = [];
    }
}
