using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CardPoolChance
    {
        [JsonProperty("A"), NamedBy(typeof(GameEnums.CardRarityEnum))] public int cardRarity;
        [JsonProperty("B")] public bool goldCard;
        [JsonProperty("C")] public int chance;
    }
}
