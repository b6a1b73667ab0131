using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Some cards drawn from one set of odds.</summary>
    public class CardPool
    {
        [JsonProperty("A")] public int amountRewarded;
        [JsonProperty("B")] public List<CardPoolChance> CardPoolChance = [];
    }
}
