/*
 * Gives chests to a player's Korvu and prices their early opening. Both ways of giving a chest
 * return null unless the player owns the Korvu and it has room for another chest; otherwise
 * AddChest numbers the chest and stores it. GetOpeningCost works on a stored chest and changes
 * nothing.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

public sealed class MatchChests(ContentLookup data)
{
    public RewardData? GiveForWin(Player player, int korvuId)
    {
        if (!CanReceiveChest(player, korvuId))
            return null;
        var chestCountPerTable = player.Chests.chestTableIndices;
        // The first of the least used tables wins: counts of 2, 1, 1 select index 1 and become 2,
        // 2, 1.
        var leastUsedTableIndex = Array.IndexOf(chestCountPerTable, chestCountPerTable.Min());
        var rank = player.Core.playerRankData.currentRank;
        // Takes the last row that the player's rank reaches, so the rows must be in ascending
        // order of rank. Last throws if no row matches.
        var chestType = data.ChestTypeTables[leastUsedTableIndex]
            .chestRankLookup.Last(row => row.rank <= rank).chestType;
        chestCountPerTable[leastUsedTableIndex]++;
        var chestData = data.GetChest(chestType);
        return AddChest(player, new TrackedChest
        {
            korvID = korvuId,
            chestRarity = chestType,
            costToUnlock = chestData.ZozoveToOpen,
            timeToOpen = chestData.secondsToOpen,
        });
    }

    public RewardData? GiveForTutorial(Player player, int korvuId) =>
        !CanReceiveChest(player, korvuId) ? null : AddChest(player, new TrackedChest
        {
            korvID = korvuId,
            chestRarity = TrackedChest.TutorialRarity,
            timeToOpen = ServerConstants.TIME_TO_OPEN_FTUE_CHEST,
        });

    /// <summary>The cost in Zozove falls while the player waits for the chest to open.</summary>
    public static int GetOpeningCost(TrackedChest chest, DateTime now)
    {
        // Without a running timer, the full price applies.
        if (chest.unlockTimer == default)
            return (int)chest.costToUnlock;
        var secondsLeft = (int)Math.Round((chest.unlockTimer - now).TotalSeconds);
        // A chest that costs 100 and takes 3600 seconds costs 25 when 900 seconds are left.
        return secondsLeft <= 0 ? 0 : (int)MathF.Round(chest.costToUnlock * ((float)secondsLeft / chest.timeToOpen));
    }

    static bool CanReceiveChest(Player player, int korvuId) => player.OwnedKorvu.Find(korvuId) != null
        && (player.Chests.allKorvuChestsData.GetValueOrDefault(korvuId)?.allChests.Count ?? 0)
            < ServerConstants.MAX_CHESTS;

    static RewardData AddChest(Player player, TrackedChest chest)
    {
        var otherChests = player.Chests.allKorvuChestsData.GetValueOrDefault(chest.korvID)?.allChests ?? [];
        // Numbers are unique only within one Korvu: the first chest gets 1, and after 1 and 3
        // comes 4.
        chest.chestID = otherChests.Select(otherChest => otherChest.chestID).DefaultIfEmpty().Max() + 1;
        player.Chests.AddNewChest(chest);
        return new RewardData { rewardType = (int)RewardTypes.Chest, chestItem = new(chest) };
    }
}
