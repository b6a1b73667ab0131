using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayerTimeZoneDifference
    {
        /// <summary>The time in UTC less the player's local time.</summary>
        [JsonProperty("A")] public TimeSpan timeDifference;
        [JsonProperty("B")] public DateTime resetTimer;
        [JsonProperty("C")] public int newTimeZone;
    }
}
