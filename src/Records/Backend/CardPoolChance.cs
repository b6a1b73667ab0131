using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CardPoolChance
    {
        [JsonProperty("A"), NamedBy(typeof(GameEnums.CardRarityEnum))] public int cardRarity;
        [JsonProperty("B")] public bool goldCard;

        /// <summary>How many of 1,000 cards are of this kind.</summary>
        [JsonProperty("C")] public int chance;
    }
}
