using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabKorvuNameData
    {
        /// <summary>How many characters a creature's name may have.</summary>
        public const int LongestName = 10;

        [JsonProperty("A")] public int korvuID;
        [JsonProperty("B")] public string korvuName = "";
    }
}
