using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The answer of most server functions.</summary>
    public class ResultsData
    {
        [JsonProperty("A")] public ResultsType results;
        [JsonProperty("B")] public string failedMessage = "";

        /// <summary>The function's result as JSON.</summary>
        [JsonProperty("C")] public string returningData = "";
    }

    public enum ResultsType { Success = 0, Failed = 1, Cheated = 2 }
}
