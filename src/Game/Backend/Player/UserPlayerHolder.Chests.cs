namespace Korvu.Game.Backend;

// Chests, which open on the server's clock.
public sealed partial class UserPlayerHolder
{
    /// <summary>Whether the chest is opening now; it then knows until when.</summary>
    public async Task<bool> StartUnlockingChest(TrackedChest chestData)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.StartUnlockingChest, chestData);
        if (reply is not { results: ResultsType.Success })
            return false;
        chestData.unlockTimer = RecordJson.Read<DateTime>(reply.returningData);
        // Everything may have been read anew since the player saw this chest.
        UserTrackedChests.SetUnlockingTimer(chestData, chestData.unlockTimer);
        return true;
    }

    /// <summary>Opens a chest. What was in it is the player's when this returns; null where it stays closed.</summary>
    /// <param name="agreedCost">The most that the player will pay; without it the chest's whole price.</param>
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
    /// Gives the creature of the current deck its chest from the tutorial; the first one where no deck has been saved
    /// yet.
    /// </summary>
    public async Task GrantFTUEChest()
    {
        var korvuID = CardService.instance.CurrentPlayerDeck?.kavomariID
            ?? KorvuService.instance.GetSimpleKorvuInventoryItemList().FirstOrDefault()?.korvuID ?? 0;
        var server = ServerService.Server;
        var text = await server.Freshness.Change(() =>
            server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GrantFTUEChest, korvuID, false));
        if (text is null)
        {
            GameFunction.ReportNoAnswer();
            return;
        }
        if (GameFunction.Read<RewardData>(text) is not { } reward)
        {
            Log.Error("Malformed return string: GrantFTUEChest.");
            ServerCall.NoteNoAnswer();
            return;
        }
        RewardService.instance.ProcessReward(reward);
        await ServerService.ReadAgain(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
    }
}
