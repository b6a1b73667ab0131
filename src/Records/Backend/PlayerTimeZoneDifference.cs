using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayerTimeZoneDifference
    {
        /// <summary>UTC minus the player's local time.</summary>
        [JsonProperty("A")] public TimeSpan timeDifference;

        /// <summary>Currently unused.</summary>
        [JsonProperty("B")] public DateTime resetTimer;

        /// <summary>Currently unused.</summary>
        [JsonProperty("C")] public int newTimeZone;
    }
}
