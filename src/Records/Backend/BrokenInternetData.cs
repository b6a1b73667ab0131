using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>What was left unfinished when the player was last connected.</summary>
    public class BrokenInternetData
    {
        [JsonProperty("A")] public bool disconnectedDuringGame;
        [JsonProperty("B")] public List<int> unfinishedKorvuCreation = [];
        [JsonProperty("C")] public bool accountLinked;
    }
}
