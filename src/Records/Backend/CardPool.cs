using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A number of cards that are drawn with the same chances.</summary>
    public class CardPool
    {
        [JsonProperty("A")] public int amountRewarded;
        [JsonProperty("B")] public List<CardPoolChance> CardPoolChance = [];
    }
}
