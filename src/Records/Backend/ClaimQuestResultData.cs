using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class ClaimQuestResultData
    {
        [JsonProperty("A")] public RewardData? rewardData;

        /// <summary>Null if the player has not reached a new level.</summary>
        [JsonProperty("B")] public RewardUnlockData? rewardUnlockData;
        [JsonProperty("C")] public UserCoreData.PlayerExperienceData? playerExperienceData;
    }
}
