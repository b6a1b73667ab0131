namespace Korvu.Game.Backend;

// The player's chests. The server's clock determines when they can be opened.
public sealed partial class UserPlayerHolder
{
    /// <summary>Returns whether the chest is now being unlocked. In that case, its timer is set.</summary>
    public async Task<bool> StartUnlockingChest(TrackedChest chestData)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.StartUnlockingChest, chestData);
        if (reply is not { results: ResultsType.Success })
            return false;
        chestData.unlockTimer = RecordJson.Read<DateTime>(reply.returningData);
        // All chests may have been read again since then, so the current list may contain another object.
        UserTrackedChests.SetUnlockingTimer(chestData, chestData.unlockTimer);
        return true;
    }

    /// <summary>
    /// Opens a chest and adds its contents to the player's data. Returns null if the server has refused.
    /// </summary>
    /// <param name="agreedCost">The maximum price. Without it, this is the full price of the chest.</param>
    public async Task<List<RewardData>?> UnlockChestReward(TrackedChest chestData, int? agreedCost = null)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.UnlockChest, new TrackedChest
        {
            korvID = chestData.korvID, chestID = chestData.chestID, unlockTimer = chestData.unlockTimer,
            chestRarity = chestData.chestRarity,
            costToUnlock = agreedCost ?? chestData.costToUnlock, timeToOpen = chestData.timeToOpen,
        });
        if (reply.Result<List<RewardData>>() is not { } rewards)
            return null;
        RewardService.instance.ProcessAllRewards(rewards);
        UserTrackedChests.ChestClaimed(chestData);
        QuestsService.instance.Report(QuestTrackedStat.ChestsOpened);
        return rewards;
    }

    /// <summary>
    /// Gives the tutorial's chest to the creature of the selected deck, or to the first creature if there is no deck
    /// yet.
    /// </summary>
    public async Task GrantFTUEChest()
    {
        var korvuID = CardService.instance.CurrentPlayerDeck?.kavomariID
            ?? KorvuService.instance.GetSimpleKorvuInventoryItemList().FirstOrDefault()?.korvuID ?? 0;
        var server = ServerService.Server;
        var text = await server.StaleReadGuard.Change(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GrantFTUEChest, korvuID, false));
        if (text is null)
        {
            GameFunction.ReportNoAnswer();
            return;
        }
        if (GameFunction.Read<RewardData>(text) is not { } reward)
        {
            Log.Error("Malformed return string: GrantFTUEChest.");
            ServerCall.StoreNoAnswer();
            return;
        }
        RewardService.instance.ProcessReward(reward);
        await ServerService.AwaitRefresh(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
    }
}
