using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayerTimeZoneDifference
    {
        /// <summary>UTC minus the player's local time.</summary>
        [JsonProperty("A")] public TimeSpan timeDifference;
        [JsonProperty("B")] public DateTime resetTimer;
        [JsonProperty("C")] public int newTimeZone;
    }
}
