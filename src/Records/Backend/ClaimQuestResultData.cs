using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class ClaimQuestResultData
    {
        [JsonProperty("A")] public RewardData? rewardData;

        /// <summary>The rewards for new levels.</summary>
        [JsonProperty("B")] public RewardUnlockData? rewardUnlockData;
        [JsonProperty("C")] public UserCoreData.PlayerExperienceData? playerExperienceData;
    }
}
