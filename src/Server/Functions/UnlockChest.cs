using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Empties a chest whose time is over, or for Zozove before that.</summary>
public sealed class UnlockChest(PlayerStore players, Rewards rewards, TimeProvider time) : PlayerFunction<TrackedChest>(players)
{
    protected override object? Run(Player player, TrackedChest request)
    {
        // Only the stored chest knows its price and its time.
        var chest = player.Chests.ChestClaimed(request) ?? throw new Refusal("There is no such chest.");
        player.Spend(WonChests.CostToOpen(chest, time.GetUtcNow().UtcDateTime), UserStatisticKeys.TotalZozoveSpent_Chests);
        return rewards.Chest(player, chest.chestRarity, [player.Creatures.Get(chest.korvID)]);
    }
}
