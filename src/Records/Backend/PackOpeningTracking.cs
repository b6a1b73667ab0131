/*
 * Counts opened packs by item id in a dictionary that Newtonsoft.Json stores under short names.
 * Changing one of those names would make existing counts unreadable.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>How many packs of each kind a player has opened.</summary>
    public class PackOpeningTracking
    {
        [JsonProperty("A")] public Dictionary<string, TrackingData> allPackTrackingData = [];

        public int AddOpenedCount(string itemID)
        {
            // An unknown id gets a new entry that starts at 0, so the first call for an id returns
            // 1 and the second returns 2.
            if (!allPackTrackingData.TryGetValue(itemID, out var tracking))
                allPackTrackingData[itemID] = tracking = new TrackingData { itemID = itemID };
            return ++tracking.openedCount;
        }

        public class TrackingData
        {
            [JsonProperty("A")] public string itemID = "";
            [JsonProperty("B")] public int openedCount;
        }
    }
}
