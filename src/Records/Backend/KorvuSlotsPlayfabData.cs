using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Only active Korvu can play matches. Each of them takes one slot.</summary>
    public class KorvuSlotsPlayfabData
    {
        /// <summary>How many slots are unlocked at the player's level.</summary>
        [JsonProperty("A")] public int purchasedSlots;
        [JsonProperty("B")] public List<ActiveSlotData> allActiveSlots = [];

        public class ActiveSlotData
        {
            [JsonProperty("A")] public int slotID;
            [JsonProperty("B")] public int korvuID;
        }
    }
}
