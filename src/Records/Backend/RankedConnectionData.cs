using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused: the server itself notices when a player leaves a ranked match.</summary>
    public class RankedConnectionData
    {
        [JsonProperty("A")] public bool isConnectedToRankedGame;
    }
}
