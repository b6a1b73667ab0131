using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the service is open, and to which versions.</summary>
    public class ServerStatusData
    {
        [JsonProperty("MaintenanceMode")] public bool MaintenanceModeEnabled;
        [JsonProperty("CurrentVersion")] public string CurrentVersion = "0.0.0";

        /// <summary>The hash of the key that lets a developer past the lock: every player's game receives it.</summary>
        [JsonProperty("K")] public string DevKey = ConfiguredDevKey;
        [JsonProperty("S")] public DateTime StartTime;
        [JsonProperty("E")] public DateTime EndTime;

        /// <summary>The hash of this machine's developer key, which holds while the server names no other.</summary>
        public static string ConfiguredDevKey { get; set; } =
            HashKey(Environment.GetEnvironmentVariable("KORVU_DEVELOPER_KEY"));

        /// <summary>An empty key is left out, so that the one of the machine holds.</summary>
        public bool ShouldSerializeDevKey() => DevKey.Length > 0;

        /// <summary>Whether a typed key lets its developer past the lock. Where none is set, nothing does.</summary>
        public bool IsDevKey(string typed) => DevKey.Length > 0 && HashKey(typed) == DevKey;

        public static string HashKey(string? key) =>
            string.IsNullOrEmpty(key) ? "" : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
    }
}
