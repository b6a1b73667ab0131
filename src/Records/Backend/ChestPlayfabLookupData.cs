using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Which chests players earn at each rank, and what they contain.</summary>
    public class ChestPlayfabLookupData
    {
        [JsonProperty("A")] public List<ChestTablesData> tablesData = [];
        [JsonProperty("B")] public List<ChestRewardData> rewardsData = [];
    }
}
