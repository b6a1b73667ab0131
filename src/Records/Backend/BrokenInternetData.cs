using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>What the server reports about a player who has just started the game.</summary>
    public class BrokenInternetData
    {
        [JsonProperty("A")] public bool disconnectedDuringGame;

        [JsonProperty("B")] public List<int> unfinishedKorvuCreation = [];

        [JsonProperty("C")] public bool accountLinked;
    }
}
