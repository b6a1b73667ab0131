/*
 * Wraps one point in time, which is DateTime.MinValue until it is set.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused.</summary>
    public class SuspiciousActivityData
    {
        [JsonProperty("A")] public DateTime lastUpdated;
    }
}
