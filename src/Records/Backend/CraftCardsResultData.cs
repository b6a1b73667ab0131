/*
 * Reports the result of crafting: the new inventory cards and the Essence spent.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class CraftCardsResultData
    {
        [JsonProperty("A")] public List<PlayFabInventoryCardData> newCards = [];
        [JsonProperty("B")] public int essenceCost;
    }
}
