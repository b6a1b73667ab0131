using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>One creature's chests, in the order in which they were earned.</summary>
    public class TrackedChests
    {
        [JsonProperty("A")] public int korvID;
        [JsonProperty("B")] public List<TrackedChest> allChests = [];

        /// <summary>Removes the chest and returns it. Returns null if the creature does not have it.</summary>
        public TrackedChest? ChestClaimed(TrackedChest chestData)
        {
            var index = allChests.FindIndex(chest => chest.chestID == chestData.chestID);
            if (index < 0)
                return null;
            var claimed = allChests[index];
            allChests.RemoveAt(index);
            return claimed;
        }
    }
}
