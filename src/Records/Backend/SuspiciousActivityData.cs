using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused: the server never reduces the number of suspicious activities.</summary>
    public class SuspiciousActivityData
    {
        [JsonProperty("A")] public DateTime lastUpdated;
    }
}
