using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused: the server knows from its rooms who has left a ranked match.</summary>
    public class RankedConnectionData
    {
        [JsonProperty("A")] public bool isConnectedToRankedGame;
    }
}
