using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Opens a chest. Until its waiting time is over, this costs Zozove (a currency). The request contains the highest
/// price that the player accepts.
/// </summary>
public sealed class UnlockChest(PlayerStore players, Rewards rewards, TimeProvider time)
    : PlayerFunction<TrackedChest>(players)
{
    // The price falls with time. If the player's clock is ahead by less than this, the server accepts the lower price
    // that his game shows.
    static readonly TimeSpan ClockTolerance = TimeSpan.FromSeconds(5);

    protected override object? Run(Player player, TrackedChest request)
    {
        // Removes the chest from the player's chests and returns it.
        var chest = player.Chests.ChestClaimed(request) ?? throw new Refusal("There is no such chest.");
        var cost = MatchChests.GetOpeningCost(chest, time.GetUtcNow().UtcDateTime + ClockTolerance);
        if (cost > request.costToUnlock)
            throw new Refusal("This chest needs a little longer.");
        player.SpendZozove(cost, UserStatisticKeys.TotalZozoveSpent_Chests);
        player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.ChestsOpened);
        return rewards.GrantChestContents(player, chest.chestRarity, [player.Creatures.Get(chest.korvID)]);
    }
}
