using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// How much Essence (a currency) a player pays for forging a card of one rarity, and gets for burning it. Gold
    /// cards have their own prices.
    /// </summary>
    public class CardForgingData
    {
        [JsonProperty("A"), NamedBy(typeof(GameEnums.CardRarityEnum))] public int cardRarityID;
        [JsonProperty("B")] public int forgingCost;
        [JsonProperty("C")] public int forgingCostGold;
        [JsonProperty("D")] public int burnValue;
        [JsonProperty("E")] public int burnValueGold;

        public int GetForgingCost(bool isGold) => isGold ? forgingCostGold : forgingCost;
    }
}
