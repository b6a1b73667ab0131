/*
 * Wraps a single flag, which is false until it is set or read from JSON.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused.</summary>
    public class RankedConnectionData
    {
        [JsonProperty("A")] public bool isConnectedToRankedGame;
    }
}
