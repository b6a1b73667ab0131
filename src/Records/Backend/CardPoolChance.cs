/*
 * Gives one outcome for the random cards of a CardPool, a rarity in standard or gold, and its
 * chance: 25 means 2.5 percent.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CardPoolChance
    {
        [JsonProperty("A"), EnumValue(typeof(GameEnums.CardRarityEnum))] public int cardRarity;
        [JsonProperty("B")] public bool goldCard;

        /// <summary>In tenths of a percent.</summary>
        [JsonProperty("C")] public int chance;
    }
}
