using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Opens a chest if it does not cost more than the price in the request.</summary>
public sealed class UnlockChest(PlayerStore players, Rewards rewards, TimeProvider time)
    : PlayerFunction<TrackedChest>(players)
{
    // The price falls with time, so a game whose clock is ahead shows a lower price.
    static readonly TimeSpan ClockTolerance = TimeSpan.FromSeconds(5);

    protected override object? Run(Player player, TrackedChest request)
    {
        // ChestClaimed also removes the chest from the player's chests. A Refusal undoes this.
        var chest = player.Chests.ChestClaimed(request) ?? throw new Refusal("There is no such chest.");
        var cost = MatchChests.GetOpeningCost(chest, time.GetUtcNow().UtcDateTime + ClockTolerance);
        if (cost > request.costToUnlock)
            throw new Refusal("This chest needs a little longer.");
        player.SpendZozove(cost, UserStatisticKeys.TotalZozoveSpent_Chests);
        return rewards.GrantChestContents(player, chest.chestRarity, [player.OwnedKorvu.Get(chest.korvID)]);
    }
}
