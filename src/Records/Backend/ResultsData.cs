using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The common format for the answers of most functions.</summary>
    public class ResultsData
    {
        [JsonProperty("A")] public ResultsType results;
        [JsonProperty("B")] public string failedMessage = "";

        /// <summary>The actual result as JSON.</summary>
        [JsonProperty("C")] public string returningData = "";
    }

    public enum ResultsType { Success = 0, Failed = 1, Cheated = 2 }
}
