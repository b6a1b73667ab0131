using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>What the game has to know when a player returns.</summary>
    public class BrokenInternetData
    {
        [JsonProperty("A")] public bool disconnectedDuringGame;
        [JsonProperty("B")] public List<int> unfinishedKorvuCreation = [];
        [JsonProperty("C")] public bool accountLinked;
    }
}
