/*
 * Reports what a match changed: chest, statistics and unlocked rewards, each null when absent.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class EndMatchResultsData
    {
        [JsonProperty("A")] public RewardData? chestReward;

        [JsonProperty("B")] public UserCoreData? playerStats;

        [JsonProperty("C")] public RewardUnlockData? rewardUnlockData;
    }
}
