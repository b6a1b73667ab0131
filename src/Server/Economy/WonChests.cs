using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Chests that creatures win. Five tables take turns, and each knows which chest it has for a rank.</summary>
public sealed class WonChests(GameData data)
{
    /// <summary>A chest for a won match, or nothing when the creature carries as many as it can.</summary>
    public RewardData? Win(Player player, int creatureId)
    {
        if (!HasRoom(player, creatureId))
            return null;
        var given = player.Chests.chestTableIndices;
        var turn = Array.IndexOf(given, given.Min());
        var rank = player.Core.playerRankData.currentRank;
        var type = data.ChestTables[turn].chestRankLookup.Last(row => row.rank <= rank).chestType;
        given[turn]++;
        var chest = data.Chest(type);
        return Give(player, new TrackedChest
        {
            korvID = creatureId,
            chestRarity = type,
            costToUnlock = chest.ZozoveToOpen,
            timeToOpen = chest.secondsToOpen,
        });
    }

    /// <summary>The tutorial's chest: free, and ready as soon as it is touched.</summary>
    public RewardData? Tutorial(Player player, int creatureId) => !HasRoom(player, creatureId) ? null : Give(player, new TrackedChest
    {
        korvID = creatureId,
        chestRarity = TrackedChest.TutorialRarity,
        timeToOpen = ServerConstants.TIME_TO_OPEN_FTUE_CHEST,
    });

    /// <summary>Zozove that open a chest now: less and less as its time runs out.</summary>
    public static int CostToOpen(TrackedChest chest, DateTime now)
    {
        if (chest.unlockTimer == default)
            return (int)chest.costToUnlock;
        var seconds = (int)Math.Round((chest.unlockTimer - now).TotalSeconds);
        return seconds <= 0 ? 0 : (int)MathF.Round(chest.costToUnlock * ((float)seconds / chest.timeToOpen));
    }

    static bool HasRoom(Player player, int creatureId) => player.Creatures.Find(creatureId) != null
        && (player.Chests.allKorvuChestsData.GetValueOrDefault(creatureId)?.allChests.Count ?? 0) < ServerConstants.MAX_CHESTS;

    static RewardData Give(Player player, TrackedChest chest)
    {
        var others = player.Chests.allKorvuChestsData.GetValueOrDefault(chest.korvID)?.allChests ?? [];
        chest.chestID = others.Select(other => other.chestID).DefaultIfEmpty().Max() + 1;
        player.Chests.AddNewChest(chest);
        return new RewardData { rewardType = (int)RewardTypes.Chest, chestItem = new(chest) };
    }
}
