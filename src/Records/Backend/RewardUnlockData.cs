using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The rewards for new levels.</summary>
    public class RewardUnlockData
    {
        [JsonProperty("A")] public List<RewardData> unlockRewards = [];

        /// <summary>One list for the contents of each chest.</summary>
        [JsonProperty("B")] public List<List<RewardData>> chestUnlockRewards = [];
    }
}
