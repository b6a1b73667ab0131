using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// When a player's number of suspicious activities was last reduced. Currently unused: it is never reduced.
    /// </summary>
    public class SuspiciousActivityData
    {
        [JsonProperty("A")] public DateTime lastUpdated;
    }
}
