using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the service is open, and to which versions.</summary>
    public class ServerStatusData
    {
        [JsonProperty("MaintenanceMode")] public bool MaintenanceModeEnabled;
        [JsonProperty("CurrentVersion")] public string CurrentVersion = "0.0.0";

        /// <summary>Lets a developer past the lock. An empty key lets nobody past.</summary>
        [JsonProperty("K")] public string DevKey = ConfiguredDevKey;
        [JsonProperty("S")] public DateTime StartTime;
        [JsonProperty("E")] public DateTime EndTime;

        /// <summary>The developer key of this machine, which holds while the server names no other.</summary>
        public static string ConfiguredDevKey { get; set; } = Environment.GetEnvironmentVariable("KORVU_DEVELOPER_KEY") ?? "";

        /// <summary>An empty key is left out, so that the one of the machine holds.</summary>
        public bool ShouldSerializeDevKey() => DevKey.Length > 0;
    }
}
