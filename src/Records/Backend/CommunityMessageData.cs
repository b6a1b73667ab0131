using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CommunityMessageData
    {
        /// <summary>The message in each language, by the language's name.</summary>
        [JsonProperty("A")] public Dictionary<string, CommunityMessageText> text = [];
        [JsonProperty("C")] public DateTime startTime;
        [JsonProperty("D")] public DateTime endTime;
        [JsonProperty("E")] public List<RewardData> unlockRewards = [];
        [JsonProperty("F")] public bool messageActive;
    }
}
