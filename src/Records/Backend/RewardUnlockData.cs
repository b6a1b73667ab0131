using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>What a new level, a claimed quest or the end of a match unlocked.</summary>
    public class RewardUnlockData
    {
        [JsonProperty("A")] public List<RewardData> unlockRewards = [];

        /// <summary>One list for each unlocked chest: what was in it.</summary>
        [JsonProperty("B")] public List<List<RewardData>> chestUnlockRewards = [];
    }
}
