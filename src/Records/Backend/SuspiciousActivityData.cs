using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class SuspiciousActivityData
    {
        [JsonProperty("A")] public DateTime lastUpdated;
    }
}
