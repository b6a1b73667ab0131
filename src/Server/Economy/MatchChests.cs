using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>
/// Grants chests for won matches. Five tables take turns, and each lists the type of chest for every rank.
/// </summary>
public sealed class MatchChests(GameData data)
{
    /// <summary>Grants a chest to the creature that has won. Returns null if it has too many already.</summary>
    public RewardData? GiveForWin(Player player, int creatureId)
    {
        if (!CanReceiveChest(player, creatureId))
            return null;
        var chestsPerTable = player.Chests.chestTableIndices;
        var tableIndex = Array.IndexOf(chestsPerTable, chestsPerTable.Min());
        var rank = player.Core.playerRankData.currentRank;
        var type = data.ChestTypeTables[tableIndex].chestRankLookup.Last(row => row.rank <= rank).chestType;
        chestsPerTable[tableIndex]++;
        var chest = data.GetChest(type);
        return AddChest(player, new TrackedChest
        {
            korvID = creatureId,
            chestRarity = type,
            costToUnlock = chest.ZozoveToOpen,
            timeToOpen = chest.secondsToOpen,
        });
    }

    /// <summary>Grants the chest of the tutorial, which can be opened at once.</summary>
    public RewardData? GiveForTutorial(Player player, int creatureId) =>
        !CanReceiveChest(player, creatureId) ? null : AddChest(player, new TrackedChest
        {
            korvID = creatureId,
            chestRarity = TrackedChest.TutorialRarity,
            timeToOpen = ServerConstants.TIME_TO_OPEN_FTUE_CHEST,
        });

    /// <summary>
    /// Returns the price in Zozove (a currency) to open a chest now. It falls as the waiting time passes.
    /// </summary>
    public static int GetOpeningCost(TrackedChest chest, DateTime now)
    {
        if (chest.unlockTimer == default)
            return (int)chest.costToUnlock;
        var secondsLeft = (int)Math.Round((chest.unlockTimer - now).TotalSeconds);
        return secondsLeft <= 0 ? 0 : (int)MathF.Round(chest.costToUnlock * ((float)secondsLeft / chest.timeToOpen));
    }

    static bool CanReceiveChest(Player player, int creatureId) => player.Creatures.Find(creatureId) != null
        && (player.Chests.allKorvuChestsData.GetValueOrDefault(creatureId)?.allChests.Count ?? 0)
            < ServerConstants.MAX_CHESTS;

    static RewardData AddChest(Player player, TrackedChest chest)
    {
        var others = player.Chests.allKorvuChestsData.GetValueOrDefault(chest.korvID)?.allChests ?? [];
        chest.chestID = others.Select(other => other.chestID).DefaultIfEmpty().Max() + 1;
        player.Chests.AddNewChest(chest);
        return new RewardData { rewardType = (int)RewardTypes.Chest, chestItem = new(chest) };
    }
}
