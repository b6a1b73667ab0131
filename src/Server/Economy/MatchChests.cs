using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>
/// Chests that creatures win in matches. Five tables are used in turn, and each has one chest per rank.
/// </summary>
public sealed class MatchChests(GameData data)
{
    /// <summary>Returns the chest for a won match, or null if the creature has no room for another one.</summary>
    public RewardData? GiveForWin(Player player, int creatureId)
    {
        if (!HasRoom(player, creatureId))
            return null;
        var given = player.Chests.chestTableIndices;
        var turn = Array.IndexOf(given, given.Min());
        var rank = player.Core.playerRankData.currentRank;
        var type = data.ChestTables[turn].chestRankLookup.Last(row => row.rank <= rank).chestType;
        given[turn]++;
        var chest = data.GetChest(type);
        return Give(player, new TrackedChest
        {
            korvID = creatureId,
            chestRarity = type,
            costToUnlock = chest.ZozoveToOpen,
            timeToOpen = chest.secondsToOpen,
        });
    }

    /// <summary>The tutorial's chest costs nothing and can be opened at once.</summary>
    public RewardData? GiveForTutorial(Player player, int creatureId) =>
        !HasRoom(player, creatureId) ? null : Give(player, new TrackedChest
        {
            korvID = creatureId,
            chestRarity = TrackedChest.TutorialRarity,
            timeToOpen = ServerConstants.TIME_TO_OPEN_FTUE_CHEST,
        });

    /// <summary>The price in Zozove to open a chest now. It falls as the waiting time passes.</summary>
    public static int GetOpeningCost(TrackedChest chest, DateTime now)
    {
        if (chest.unlockTimer == default)
            return (int)chest.costToUnlock;
        var seconds = (int)Math.Round((chest.unlockTimer - now).TotalSeconds);
        return seconds <= 0 ? 0 : (int)MathF.Round(chest.costToUnlock * ((float)seconds / chest.timeToOpen));
    }

    static bool HasRoom(Player player, int creatureId) => player.Creatures.Find(creatureId) != null
        && (player.Chests.allKorvuChestsData.GetValueOrDefault(creatureId)?.allChests.Count ?? 0)
            < ServerConstants.MAX_CHESTS;

    static RewardData Give(Player player, TrackedChest chest)
    {
        var others = player.Chests.allKorvuChestsData.GetValueOrDefault(chest.korvID)?.allChests ?? [];
        chest.chestID = others.Select(other => other.chestID).DefaultIfEmpty().Max() + 1;
        player.Chests.AddNewChest(chest);
        return new RewardData { rewardType = (int)RewardTypes.Chest, chestItem = new(chest) };
    }
}
