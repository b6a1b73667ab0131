using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the service is open, and to which versions.</summary>
    public class ServerStatusData
    {
        [JsonProperty("MaintenanceMode")] public bool MaintenanceModeEnabled;
        [JsonProperty("CurrentVersion")] public string CurrentVersion = "0.0.0";

        /// <summary>Lets a developer past the lock. Empty when title data gives none; the build's setting holds then.</summary>
        [JsonProperty("K")] public string DevKey = "";
        [JsonProperty("S")] public DateTime StartTime;
        [JsonProperty("E")] public DateTime EndTime;
    }
}
