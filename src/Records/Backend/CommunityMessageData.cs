/*
 * Holds a community message with its texts, period, rewards and active flag.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>News for the players, with a gift.</summary>
    public class CommunityMessageData
    {
        [JsonProperty("A")] public Dictionary<string, CommunityMessageText> text = [];
        /// <summary>
        /// The letter "B" is skipped. Letters, not order, tie fields to the JSON, so keep them.
        /// </summary>
        [JsonProperty("C")] public DateTime startTime;
        [JsonProperty("D")] public DateTime endTime;
        [JsonProperty("E")] public List<RewardData> unlockRewards = [];
        [JsonProperty("F")] public bool messageActive;
    }
}
