using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>When the player's current match against the computer started.</summary>
    public class GameStartTimeData
    {
        [JsonProperty("A")] public DateTime startTime;
    }
}
