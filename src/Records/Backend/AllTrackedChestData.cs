using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The chests that a player's Korvu have earned.</summary>
    public class AllTrackedChestData
    {
        /// <summary>Currently unused. The stored data of old accounts still contains this value.</summary>
        [JsonProperty("A")] public int chestUnlockIndex;

        /// <summary>The key is the id of a Korvu.</summary>
        [JsonProperty("B")] public Dictionary<int, TrackedChests> allKorvuChestsData = [];

        /// <summary>How many chests the player has received from each chest table.</summary>
        [JsonProperty("C")] public int[] chestTableIndices = new int[ServerConstants.NUM_CHEST_TABLES];

        public void AddNewChest(TrackedChest chestData)
        {
            if (!allKorvuChestsData.TryGetValue(chestData.korvID, out var chests))
                allKorvuChestsData[chestData.korvID] = chests = new TrackedChests { korvID = chestData.korvID };
            chests.allChests.Add(chestData);
        }

        /// <summary>Removes the chest. Returns null if the player does not have it.</summary>
        public TrackedChest? ChestClaimed(TrackedChest chestData) =>
            allKorvuChestsData.GetValueOrDefault(chestData.korvID)?.ChestClaimed(chestData);

        public TrackedChest? GetChestData(int korvuID, int ChestID) =>
            allKorvuChestsData.GetValueOrDefault(korvuID)?.allChests.Find(chest => chest.chestID == ChestID);

        public void SetUnlockingTimer(TrackedChest chest, DateTime timer)
        {
            if (GetChestData(chest.korvID, chest.chestID) is { } trackedChest)
                trackedChest.unlockTimer = timer;
        }

        public TrackedChest? GetCurrentlyUnlockingChest() =>
            allKorvuChestsData.Values.SelectMany(chests => chests.allChests)
                .FirstOrDefault(chest => chest.unlockTimer != default);
    }
}
