using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Opens a chest. Before its time is over this costs Zozove, but never more than the request agrees to.
/// </summary>
public sealed class UnlockChest(PlayerStore players, Rewards rewards, TimeProvider time)
    : PlayerFunction<TrackedChest>(players)
{
    // The price falls while the request is on its way, and the clocks of the player and the server differ slightly.
    static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(5);

    protected override object? Run(Player player, TrackedChest request)
    {
        // The price and the time in the request are not trusted.
        var chest = player.Chests.ChestClaimed(request) ?? throw new Refusal("There is no such chest.");
        var cost = MatchChests.GetOpeningCost(chest, time.GetUtcNow().UtcDateTime + Tolerance);
        if (cost > request.costToUnlock)
            throw new Refusal("This chest needs a little longer.");
        player.Spend(cost, UserStatisticKeys.TotalZozoveSpent_Chests);
        player.QuestProgress.AddSeen(GameEnums.QuestTrackedStat.ChestsOpened);
        return rewards.GrantChestContents(player, chest.chestRarity, [player.Creatures.Get(chest.korvID)]);
    }
}
