using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>What the server reports when a player starts the game, such as an interrupted match.</summary>
    public class BrokenInternetData
    {
        [JsonProperty("A")] public bool disconnectedDuringGame;

        /// <summary>The ids of the creatures that the player has not finished creating.</summary>
        [JsonProperty("B")] public List<int> unfinishedKorvuCreation = [];

        [JsonProperty("C")] public bool accountLinked;
    }
}
