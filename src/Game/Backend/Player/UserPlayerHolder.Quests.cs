namespace Korvu.Game.Backend;

// The player's quests, which the server selects.
public sealed partial class UserPlayerHolder
{
    /// <summary>Reads the quests. Returns null if there is no answer.</summary>
    public async Task<AllTrackedQuestData?> GetQuestData() =>
        StoreQuests(await ServerService.Server.StaleReadGuard.Read(static () =>
            GameFunction.Query(AzureFunctionKeys.GetQuestData, "")));

    /// <summary>Sends progress and returns the updated quests.</summary>
    public async Task<AllTrackedQuestData?> UpdateQuestData(UpdatedQuestData newQuestData)
    {
        var guard = ServerService.Server.StaleReadGuard;
        var changesBefore = guard.CompletedChanges;
        var reply = await GameFunction.Run(AzureFunctionKeys.UpdateQuestData, newQuestData);
        // If a quest was claimed in the meantime, the answer may not contain that.
        return reply is null || guard.CompletedChanges == changesBefore + 1 ? StoreQuests(reply) : await GetQuestData();
    }

    /// <summary>Replaces a quest by another one. The state is 0 if the server has not replaced it.</summary>
    public async Task<RerollQuestResultData?> RerollQuest(RerollQuestRequestData rerollQuestRequest)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.RerollQuest, rerollQuestRequest);
        if (reply is null || GameFunction.Read<RerollQuestResultData>(reply.returningData) is not { } result)
            return null;
        if (result.state != 0)
            await GetQuestData();
        QuestsService.DEBUG_FORCEREROLL[rerollQuestRequest.questType] = false;
        return result;
    }

    /// <summary>Claims the reward of a completed quest. Returns the rewards for a new level, if there is one.</summary>
    public async Task<RewardUnlockData?> ClaimQuestReward(AllTrackedQuestData.TrackedQuestData assignedTrackData)
    {
        var reply =
            await GameFunction.Run(AzureFunctionKeys.ClaimQuestReward, assignedTrackData.playfabQuestData!.questID);
        if (reply.Result<ClaimQuestResultData>() is not { } result)
            return null;
        if (result.rewardData is { } reward)
            RewardService.instance.ProcessReward(reward);
        assignedTrackData.claimed = true;
        // The quests may have been read again since then, so the current list may contain another object.
        var quest = assignedTrackData.playfabQuestData;
        if (UserTrackedQuests.allQuests.GetValueOrDefault((QuestTypes)quest.questType)?.allActiveQuests
                .GetValueOrDefault(quest.trackedStat) is { } known
            && known.playfabQuestData?.questID == quest.questID)
            known.claimed = true;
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
        if (await GameFunction.Run(AzureFunctionKeys.UpdateQuestsDebug,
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
