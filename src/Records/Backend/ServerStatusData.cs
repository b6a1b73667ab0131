using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the server is open, and for which version of the game.</summary>
    public class ServerStatusData
    {
        [JsonProperty("MaintenanceMode")] public bool MaintenanceModeEnabled;
        [JsonProperty("CurrentVersion")] public string CurrentVersion = "0.0.0";

        /// <summary>
        /// The hash of the key with which developers can play during maintenance. Every game receives it, so it must
        /// not be the key itself.
        /// </summary>
        [JsonProperty("K")] public string DevKey = ConfiguredDevKey;
        [JsonProperty("S")] public DateTime StartTime;
        [JsonProperty("E")] public DateTime EndTime;

        /// <summary>
        /// The hash of the developer key that is configured on this machine. It is used unless the server sends another
        /// hash.
        /// </summary>
        public static string ConfiguredDevKey { get; set; } =
            HashKey(Environment.GetEnvironmentVariable("KORVU_DEVELOPER_KEY"));

        /// <summary>
        /// Does not write an empty key, because it would replace the configured key when the record is read.
        /// </summary>
        public bool ShouldSerializeDevKey() => DevKey.Length > 0;

        /// <summary>Whether this is the developer key. Always false if there is none.</summary>
        public bool IsDevKey(string typed) => DevKey.Length > 0 && HashKey(typed) == DevKey;

        public static string HashKey(string? key) =>
            string.IsNullOrEmpty(key) ? "" : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
    }
}
