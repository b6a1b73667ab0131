using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayfabKorvuNameData
    {
        [JsonProperty("A")] public int korvuID;
        [JsonProperty("B")] public string korvuName = "";
    }
}
