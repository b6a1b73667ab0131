using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Random cards in a chest or a pack. Each of them is chosen with the same chances.</summary>
    public class CardPool
    {
        [JsonProperty("A")] public int amountRewarded;
        [JsonProperty("B")] public List<CardPoolChance> CardPoolChance = [];
    }
}
