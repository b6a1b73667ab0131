using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class EndMatchResultsData
    {
        [JsonProperty("A")] public RewardData? chestReward;

        /// <summary>The player's level, rank and match counters after the match.</summary>
        [JsonProperty("B")] public UserCoreData? playerStats;

        /// <summary>The rewards for new levels, or null if the match has no result yet.</summary>
        [JsonProperty("C")] public RewardUnlockData? rewardUnlockData;
    }
}
