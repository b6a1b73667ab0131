namespace Korvu.Game.Backend;

// The player's quests. The server chooses them.
public sealed partial class UserPlayerHolder
{
    /// <summary>Reads the quests. Returns null if there is no answer.</summary>
    public async Task<AllTrackedQuestData?> GetQuestData() =>
        StoreQuests(await ServerService.Server.StaleReadGuard.RunRead(static () =>
            ServerFunction.Query(AzureFunctionKeys.GetQuestData, "")));

    /// <summary>Sends the progress in quests and returns the updated quests.</summary>
    public async Task<AllTrackedQuestData?> UpdateQuestData(UpdatedQuestData newQuestData)
    {
        var guard = ServerService.Server.StaleReadGuard;
        var changeCountBefore = guard.CompletedChangeCount;
        var reply = await ServerFunction.Run(AzureFunctionKeys.UpdateQuestData, newQuestData);
        // If other changes were made during the call, for example a claimed quest, the reply may lack them.
        return reply is null || guard.CompletedChangeCount == changeCountBefore + 1
            ? StoreQuests(reply) : await GetQuestData();
    }

    /// <summary>
    /// Replaces a quest with another one. The result's state is 2 if this was successful, 1 if a quest has already been
    /// replaced today, and otherwise 0.
    /// </summary>
    public async Task<RerollQuestResultData?> RerollQuest(RerollQuestRequestData rerollQuestRequest)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.RerollQuest, rerollQuestRequest);
        if (reply is null || ServerFunction.Parse<RerollQuestResultData>(reply.returningData) is not { } result)
            return null;
        if (result.state != 0)
            await GetQuestData();
        QuestsService.DEBUG_FORCEREROLL[rerollQuestRequest.questType] = false;
        return result;
    }

    /// <summary>
    /// Claims the reward of a completed quest. If the player reaches a new level, returns the rewards for this level.
    /// </summary>
    public async Task<RewardUnlockData?> ClaimQuestReward(AllTrackedQuestData.TrackedQuestData assignedTrackData)
    {
        var reply =
            await ServerFunction.Run(AzureFunctionKeys.ClaimQuestReward, assignedTrackData.playfabQuestData!.questID);
        if (reply.Result<ClaimQuestResultData>() is not { } result)
            return null;
        if (result.rewardData is { } reward)
            RewardService.instance.ProcessReward(reward);
        assignedTrackData.claimed = true;
        // If the quests were read again during the call, UserTrackedQuests has a new object for this quest.
        var quest = assignedTrackData.playfabQuestData;
        if (UserTrackedQuests.allQuests.GetValueOrDefault((QuestTypes)quest.questType)?.allActiveQuests
                .GetValueOrDefault(quest.trackedStat) is { } currentQuest
            && currentQuest.playfabQuestData?.questID == quest.questID)
            currentQuest.claimed = true;
        User.OnPlayfabPlayerDataSet?.Invoke();
        if (result.playerExperienceData is { } experience)
            userCoreData.playerExperienceData = experience;
        if (result.rewardUnlockData is not null)
        {
            await ServerService.AwaitRefresh(Task.WhenAll(ServerService.User.FetchInventory(), FetchPlayerData()));
            MarkLevelRewardsGranted(result.rewardUnlockData);
        }
        return result.rewardUnlockData;
    }

    /// <summary>Replaces the quests. Only works on servers that allow developer functions.</summary>
    public async Task<bool> UpdateQuestsDebug(UpdateQuestDataDebug updateQuestDataDebug)
    {
        if (await ServerFunction.Run(AzureFunctionKeys.UpdateQuestsDebug,
            updateQuestDataDebug) is not { results: ResultsType.Success })
            return false;
        await GetQuestData();
        return true;
    }

    AllTrackedQuestData? StoreQuests(ResultsData? reply)
    {
        if (reply.Result<AllTrackedQuestData>() is { } quests)
            UserTrackedQuests = quests;
        return reply is null ? null : UserTrackedQuests;
    }
}
