namespace Korvu.Game.Backend;

// Quests, which the server picks and pays for.
public sealed partial class UserPlayerHolder
{
    /// <summary>The quests as they are now, or as last known where the server does not tell.</summary>
    public async Task<AllTrackedQuestData?> GetQuestData() =>
        TakeIn(await ServerService.Server.Freshness.Read(static () =>
            GameFunction.Ask(AzureFunctionKeys.GetQuestData, "")));

    /// <summary>Reports progress, and learns how far each quest has come.</summary>
    public async Task<AllTrackedQuestData?> UpdateQuestData(UpdatedQuestData newQuestData)
    {
        var freshness = ServerService.Server.Freshness;
        var known = freshness.Changes;
        var reply = await GameFunction.Run(AzureFunctionKeys.UpdateQuestData, newQuestData);
        // What was claimed meanwhile may be missing in it.
        return reply is null || freshness.Changes == known + 1 ? TakeIn(reply) : await GetQuestData();
    }

    /// <summary>Exchanges a quest for another; a state of 0 means that it stayed.</summary>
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

    /// <summary>
    /// Takes the reward of a finished quest; the answer is what a new level brought, if there was one.
    /// </summary>
    public async Task<RewardUnlockData?> ClaimQuestReward(AllTrackedQuestData.TrackedQuestData assignedTrackData)
    {
        var reply =
            await GameFunction.Run(AzureFunctionKeys.ClaimQuestReward, assignedTrackData.playfabQuestData!.questID);
        if (reply.Result<ClaimQuestResultData>() is not { } result)
            return null;
        if (result.rewardData is { } reward)
            RewardService.instance.ProcessReward(reward);
        assignedTrackData.claimed = true;
        // An exchange of another quest, or progress, may have brought a new record since the player saw this one.
        if (UserTrackedQuests.allQuests.GetValueOrDefault((QuestTypes)assignedTrackData.playfabQuestData!.questType)?.allActiveQuests
                .GetValueOrDefault(assignedTrackData.playfabQuestData.trackedStat) is { } known
            && known.playfabQuestData?.questID == assignedTrackData.playfabQuestData.questID)
            known.claimed = true;
        User.OnPlayfabPlayerDataSet?.Invoke();
        if (result.playerExperienceData is { } experience)
            userCoreData.playerExperienceData = experience;
        if (result.rewardUnlockData is not null)
        {
            await ServerService.ReadAgain(Task.WhenAll(ServerService.User.FetchInventory(), FetchPlayerData()));
            TakeInLevelUp(result.rewardUnlockData);
        }
        return result.rewardUnlockData;
    }

    /// <summary>Sets quests by hand; the server takes it from developers only.</summary>
    public async Task<bool> UpdateQuestsDebug(UpdateQuestDataDebug updateQuestDataDebug)
    {
        if (await GameFunction.Run(AzureFunctionKeys.UpdateQuestsDebug,
            updateQuestDataDebug) is not { results: ResultsType.Success })
            return false;
        await GetQuestData();
        return true;
    }

    AllTrackedQuestData? TakeIn(ResultsData? reply)
    {
        if (reply.Result<AllTrackedQuestData>() is { } quests)
            UserTrackedQuests = quests;
        return reply is null ? null : UserTrackedQuests;
    }
}
