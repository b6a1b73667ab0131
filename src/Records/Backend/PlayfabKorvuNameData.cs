/*
 * Pairs a Korvu's id with a name. Assigning korvuName does not check MaxNameLength.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabKorvuNameData
    {
        public const int MaxNameLength = 10;

        [JsonProperty("A")] public int korvuID;
        [JsonProperty("B")] public string korvuName = "";
    }
}
