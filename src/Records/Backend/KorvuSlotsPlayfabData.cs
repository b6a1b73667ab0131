using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Which creatures are in play, and how many may be.</summary>
    public class KorvuSlotsPlayfabData
    {
        [JsonProperty("A")] public int purchasedSlots;
        [JsonProperty("B")] public List<ActiveSlotData> allActiveSlots = [];

        public class ActiveSlotData
        {
            [JsonProperty("A")] public int slotID;
            [JsonProperty("B")] public int korvuID;
        }
    }
}
