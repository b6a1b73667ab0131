using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class EndMatchResultsData
    {
        [JsonProperty("A")] public RewardData? chestReward;

        /// <summary>The player's core record after the match.</summary>
        [JsonProperty("B")] public UserCoreData? playerStats;
        [JsonProperty("C")] public RewardUnlockData? rewardUnlockData;
    }
}
