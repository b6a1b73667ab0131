using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The slots for a player's active creatures.</summary>
    public class KorvuSlotsPlayfabData
    {
        /// <summary>How many of the slots the player can use at his level.</summary>
        [JsonProperty("A")] public int purchasedSlots;
        [JsonProperty("B")] public List<ActiveSlotData> allActiveSlots = [];

        public class ActiveSlotData
        {
            [JsonProperty("A")] public int slotID;
            [JsonProperty("B")] public int korvuID;
        }
    }
}
