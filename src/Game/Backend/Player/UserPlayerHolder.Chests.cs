namespace Korvu.Game.Backend;

// The player's chests. The server's clock determines when they can be opened.
public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// Starts the chest's waiting time. When it is over, the chest can be opened. Returns false if the server refuses.
    /// </summary>
    public async Task<bool> StartUnlockingChest(TrackedChest chestData)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.StartUnlockingChest, chestData);
        if (reply is not { results: ResultsType.Success })
            return false;
        chestData.unlockTimer = RecordJson.Read<DateTime>(reply.returningData);
        // If the chests were read again during the call, UserTrackedChests has a new object for this chest.
        UserTrackedChests.SetUnlockingTimer(chestData, chestData.unlockTimer);
        return true;
    }

    /// <summary>
    /// Opens a chest and adds its contents to the player's data. Returns null if this has failed.
    /// </summary>
    /// <param name="agreedCost">The highest price that the player accepts. By default, the chest's full price.</param>
    public async Task<List<RewardData>?> UnlockChestReward(TrackedChest chestData, int? agreedCost = null)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.UnlockChest, new TrackedChest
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
    /// Gives the tutorial's chest to the creature of the selected deck. If there is no deck yet, the first creature
    /// gets the chest.
    /// </summary>
    public async Task GrantFTUEChest()
    {
        var korvuID = CardService.instance.CurrentPlayerDeck?.kavomariID
            ?? KorvuService.instance.GetSimpleKorvuInventoryItemList().FirstOrDefault()?.korvuID ?? 0;
        var server = ServerService.Server;
        var replyText = await server.StaleReadGuard.RunChange(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GrantFTUEChest, korvuID, false));
        if (replyText is null)
        {
            ServerFunction.ReportNoAnswer();
            return;
        }
        if (ServerFunction.Parse<RewardData>(replyText) is not { } reward)
        {
            Log.Error("Malformed return string: GrantFTUEChest.");
            ServerCall.StoreServerFailure();
            return;
        }
        RewardService.instance.ProcessReward(reward);
        await ServerService.AwaitRefresh(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
    }
}
