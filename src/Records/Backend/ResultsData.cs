using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The envelope in which the server answers most calls.</summary>
    public class ResultsData
    {
        [JsonProperty("A")] public ResultsType results;
        [JsonProperty("B")] public string failedMessage = "";

        /// <summary>The call's own reply as JSON text, read only on success.</summary>
        [JsonProperty("C")] public string returningData = "";
    }

    public enum ResultsType { Success = 0, Failed = 1, Cheated = 2 }
}
