using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The rewards for a new level, a claimed quest or a finished match.</summary>
    public class RewardUnlockData
    {
        [JsonProperty("A")] public List<RewardData> unlockRewards = [];

        /// <summary>The contents of each unlocked chest.</summary>
        [JsonProperty("B")] public List<List<RewardData>> chestUnlockRewards = [];
    }
}
