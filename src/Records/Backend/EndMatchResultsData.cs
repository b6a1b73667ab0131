using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class EndMatchResultsData
    {
        [JsonProperty("A")] public RewardData? chestReward;

        /// <summary>The player's level, rank and match counters after the match.</summary>
        [JsonProperty("B")] public UserCoreData? playerStats;

        /// <summary>
        /// The rewards for new levels, if there are any. Null if this report did not make the server count a match, for
        /// example because it does not know yet who has won.
        /// </summary>
        [JsonProperty("C")] public RewardUnlockData? rewardUnlockData;
    }
}
