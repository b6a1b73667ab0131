using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// Unused. Meant to store when a player's number of suspicious activities was last reduced.
    /// </summary>
    public class SuspiciousActivityData
    {
        [JsonProperty("A")] public DateTime lastUpdated;
    }
}
