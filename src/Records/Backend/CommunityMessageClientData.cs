/*
 * Carries a community message with its period and gift. Its JSON letters differ from those of
 * CommunityMessageData, so neither can be read as the other: "C" is the end time here, but the
 * start time there.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CommunityMessageClientData
    {
        /// <summary>The text by language, such as "English".</summary>
        [JsonProperty("A")] public Dictionary<string, CommunityMessageText> text = [];
        [JsonProperty("B")] public DateTime startTime;
        [JsonProperty("C")] public DateTime endTime;
        [JsonProperty("D")] public int zozoveAmount;
        [JsonProperty("E")] public bool newUserOnly;
    }
}
