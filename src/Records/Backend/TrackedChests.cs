/*
 * Keeps a Korvu's chests in a list and takes one out when it is claimed.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The chests of one Korvu, oldest first.</summary>
    public class TrackedChests
    {
        [JsonProperty("A")] public int korvID;
        [JsonProperty("B")] public List<TrackedChest> allChests = [];

        public TrackedChest? ChestClaimed(TrackedChest chestData)
        {
            // Compares only chestID, so the given chest must belong to this Korvu: another Korvu's
            // chest can have the same id.
            var index = allChests.FindIndex(chest => chest.chestID == chestData.chestID);
            if (index < 0)
                return null;
            // Must be read before RemoveAt, which moves later chests down. The caller gets the
            // stored object, not chestData.
            var claimedChest = allChests[index];
            allChests.RemoveAt(index);
            return claimedChest;
        }
    }
}
