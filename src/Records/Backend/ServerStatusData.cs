using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The planned maintenance of the server, and the current version of the game.</summary>
    public class ServerStatusData
    {
        [JsonProperty("MaintenanceMode")] public bool MaintenanceModeEnabled;
        [JsonProperty("CurrentVersion")] public string CurrentVersion = "0.0.0";

        /// <summary>The hash of the key with which developers can play during maintenance.</summary>
        [JsonProperty("K")] public string DevKey = ConfiguredDevKeyHash;

        // Both times are in UTC. The game is locked from StartTime until MaintenanceModeEnabled is false. EndTime only
        // tells players when the maintenance will probably end.
        [JsonProperty("S")] public DateTime StartTime;
        [JsonProperty("E")] public DateTime EndTime;

        public static string ConfiguredDevKeyHash { get; set; } =
            HashKey(Environment.GetEnvironmentVariable("KORVU_DEVELOPER_KEY"));

        /// <summary>
        /// Newtonsoft.Json calls this method by its name and leaves out DevKey if the result is false. The game then
        /// keeps its own <see cref="ConfiguredDevKeyHash"/>.
        /// </summary>
        public bool ShouldSerializeDevKey() => DevKey.Length > 0;

        public bool IsDevKey(string enteredKey) => DevKey.Length > 0 && HashKey(enteredKey) == DevKey;

        public static string HashKey(string? key) =>
            string.IsNullOrEmpty(key) ? "" : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
    }
}
