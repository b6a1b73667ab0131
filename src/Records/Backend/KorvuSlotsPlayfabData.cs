using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A player's active creatures, and the number of additional slots that he has bought.</summary>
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
