using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The prices for forging and burning cards of one rarity, in the currency Essence.</summary>
    public class CardForgingData
    {
        [JsonProperty("A"), EnumValue(typeof(GameEnums.CardRarityEnum))] public int cardRarityID;
        [JsonProperty("B")] public int forgingCost;
        [JsonProperty("C")] public int forgingCostGold;
        [JsonProperty("D")] public int burnValue;
        [JsonProperty("E")] public int burnValueGold;

        public int GetForgingCost(bool isGold) => isGold ? forgingCostGold : forgingCost;
    }
}
