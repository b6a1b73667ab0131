using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The contents of a card pack.</summary>
    public class PackRewardData
    {
        /// <summary>The pack's item id in the shop.</summary>
        [JsonProperty("A")] public string packItemID = "";
        [JsonProperty("B")] public int OneinX;
        [JsonProperty("C")] public List<CardPool> allCardPools = [];
    }
}
