using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Some random cards in a chest or pack: how many, and how likely each rarity is.</summary>
    public class CardPool
    {
        [JsonProperty("A")] public int amountRewarded;
        [JsonProperty("B")] public List<CardPoolChance> CardPoolChance = [];
    }
}
