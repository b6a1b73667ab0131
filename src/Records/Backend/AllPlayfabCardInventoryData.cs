/*
 * Wraps a list of inventory cards, which starts empty so that callers can add at once.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class AllPlayfabCardInventoryData
    {
        [JsonProperty("A")] public List<PlayFabInventoryCardData> allInventoryCards = [];
    }
}
