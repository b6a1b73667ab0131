/*
 * Starts the timer of one of the player's chests, unless another is already being unlocked. The
 * end is the server's time plus timeToOpen in seconds, so 3600 at 12:00 gives 13:00, and it is
 * both stored and returned.
 */
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class StartUnlockingChest(PlayerStore players, TimeProvider time) : PlayerFunction<TrackedChest>(players)
{
    protected override object? Run(Player player, TrackedChest request)
    {
        var chest = player.Chests.GetChestData(request.korvID, request.chestID)
            ?? throw new Refusal("There is no such chest.");
        if (player.Chests.GetCurrentlyUnlockingChest() != null)
            throw new Refusal("Another chest is opening.");
        chest.unlockTimer = time.GetUtcNow().UtcDateTime.AddSeconds(chest.timeToOpen);
        return chest.unlockTimer;
    }
}
