/*
 * Starts and finishes the unlocking of chests and grants the FTUE chest. Each method asks the
 * server first and touches local chests, quests and rewards only after success.
 * StartUnlockingChest and UnlockChestReward receive a ResultsData, whereas GrantFTUEChest receives
 * a bare RewardData and so reports failures itself.
 */
namespace Korvu.Game.Backend;

public sealed partial class UserPlayerHolder
{
    public async Task<bool> StartUnlockingChest(TrackedChest chestData)
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.StartUnlockingChest, chestData);
        if (reply is not { results: ResultsType.Success })
            return false;
        // The server sets the time and sends it as JSON in returningData.
        chestData.unlockTimer = RecordJson.Read<DateTime>(reply.returningData);
        // During the call, a refresh may have put another object for this chest into UserTrackedChests.
        UserTrackedChests.SetUnlockingTimer(chestData, chestData.unlockTimer);
        return true;
    }

    public async Task<List<RewardData>?> UnlockChestReward(TrackedChest chestData, int? maxCost = null)
    {
        // Sends a copy, so that a price limit does not alter the caller's chest. For a chest
        // costing 20, a maxCost of 15 sends 15, and no maxCost sends 20.
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.UnlockChest, new TrackedChest
        {
            korvID = chestData.korvID, chestID = chestData.chestID, unlockTimer = chestData.unlockTimer,
            chestRarity = chestData.chestRarity,
            // In this request, costToUnlock is the most that the player will pay.
            costToUnlock = maxCost ?? chestData.costToUnlock, timeToOpen = chestData.timeToOpen,
        });
        if (reply.Result<List<RewardData>>() is not { } rewards)
            return null;
        RewardService.instance.ProcessAllRewards(rewards);
        UserTrackedChests.ChestClaimed(chestData);
        QuestsService.instance.ReportProgress(QuestTrackedStat.ChestsOpened);
        return rewards;
    }

    public async Task GrantFTUEChest()
    {
        // Takes the Korvu of the current deck, else the first one in the inventory, else 0.
        var korvuID = CardService.instance.CurrentPlayerDeck?.kavomariID
            ?? KorvuService.instance.GetSimpleKorvuInventoryItemList().FirstOrDefault()?.korvuID ?? 0;
        var server = ServerService.Server;
        var replyText = await server.DataChangeTracker.TrackChange(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.GrantFTUEChest, korvuID, _generatePlayStreamEvent: false));
        if (replyText is null)
        {
            ServerFunction.ReportServerFailure();
            return;
        }
        if (ServerFunction.Parse<RewardData>(replyText) is not { } reward)
        {
            Log.Error("Malformed return string: GrantFTUEChest.");
            ServerCall.MarkCurrentAsFailed();
            return;
        }
        RewardService.instance.ProcessReward(reward);
        // Fetched after the grant and before the event, so that its handlers can find the
        // refreshed inventory.
        await ServerService.CatchConnectionLoss(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
    }
}
