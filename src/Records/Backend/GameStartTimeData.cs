using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class GameStartTimeData
    {
        [JsonProperty("A")] public DateTime startTime;
    }
}
