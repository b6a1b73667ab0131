using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The slots for a player's active Korvu.</summary>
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
