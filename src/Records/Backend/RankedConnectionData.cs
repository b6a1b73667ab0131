using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RankedConnectionData
    {
        [JsonProperty("A")] public bool isConnectedToRankedGame;
    }
}
