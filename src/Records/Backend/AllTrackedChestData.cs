using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The chests that a player's creatures have earned.</summary>
    public class AllTrackedChestData
    {
        /// <summary>Replaced by <see cref="chestTableIndices"/>. Old accounts still contain it.</summary>
        [JsonProperty("A")] public int chestUnlockIndex;

        /// <summary>The chests by creature id.</summary>
        [JsonProperty("B")] public Dictionary<int, TrackedChests> allKorvuChestsData = [];

        /// <summary>How many chests the player has received from each of the <see cref="ChestTablesData"/>.</summary>
        [JsonProperty("C")] public int[] chestTableIndices = new int[ServerConstants.NUM_CHEST_TABLES];

        public void AddNewChest(TrackedChest chestData)
        {
            if (!allKorvuChestsData.TryGetValue(chestData.korvID, out var chests))
                allKorvuChestsData[chestData.korvID] = chests = new TrackedChests { korvID = chestData.korvID };
            chests.allChests.Add(chestData);
        }

        /// <summary>Removes the chest and returns it. Returns null if the player does not have it.</summary>
        public TrackedChest? ChestClaimed(TrackedChest chestData) =>
            allKorvuChestsData.GetValueOrDefault(chestData.korvID)?.ChestClaimed(chestData);

        public TrackedChest? GetChestData(int korvuID, int ChestID) =>
            allKorvuChestsData.GetValueOrDefault(korvuID)?.allChests.Find(chest => chest.chestID == ChestID);

        /// <summary>Does nothing if the player does not have the chest.</summary>
        public void SetUnlockingTimer(TrackedChest chest, DateTime timer)
        {
            if (GetChestData(chest.korvID, chest.chestID) is { } tracked)
                tracked.unlockTimer = timer;
        }

        public TrackedChest? GetCurrentlyUnlockingChest() =>
            allKorvuChestsData.Values.SelectMany(chests => chests.allChests)
                .FirstOrDefault(chest => chest.unlockTimer != default);
    }
}
