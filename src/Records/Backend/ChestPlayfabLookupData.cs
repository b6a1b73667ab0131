using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Which chests a player can win at each rank, and what each type of chest contains.</summary>
    public class ChestPlayfabLookupData
    {
        [JsonProperty("A")] public List<ChestTablesData> tablesData = [];
        [JsonProperty("B")] public List<ChestRewardData> rewardsData = [];
    }
}
