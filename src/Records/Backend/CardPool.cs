using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>How many random cards a chest or a pack contains, and how likely each rarity is.</summary>
    public class CardPool
    {
        [JsonProperty("A")] public int amountRewarded;
        [JsonProperty("B")] public List<CardPoolChance> CardPoolChance = [];
    }
}
