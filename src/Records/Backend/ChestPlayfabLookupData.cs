using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Which chests are earned at which rank, and what is in them.</summary>
    public class ChestPlayfabLookupData
    {
        [JsonProperty("A")] public List<ChestTablesData> tablesData = [];
        [JsonProperty("B")] public List<ChestRewardData> rewardsData = [];
    }
}
