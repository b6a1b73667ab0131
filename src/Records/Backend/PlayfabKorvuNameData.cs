using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabKorvuNameData
    {
        /// <summary>The maximum length of a creature's name.</summary>
        public const int MaxNameLength = 10;

        [JsonProperty("A")] public int korvuID;
        [JsonProperty("B")] public string korvuName = "";
    }
}
