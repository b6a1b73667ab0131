/*
 * Reads, changes and claims the player's quests through the server and keeps UserTrackedQuests up
 * to date. Replies that contain the quest list pass through StoreQuests, which replaces the whole
 * object, so a reference to a single quest can go stale during a call. Rerolls and debug changes
 * read the list again with GetQuestData, while a claim marks the local quest itself.
 */
namespace Korvu.Game.Backend;

public sealed partial class UserPlayerHolder
{
    public async Task<AllTrackedQuestData?> GetQuestData() =>
        StoreQuests(await ServerService.Server.DataChangeTracker.ReadLatest(static () =>
            ServerFunction.Call(AzureFunctionKeys.GetQuestData, parameter: "")));

    public async Task<AllTrackedQuestData?> UpdateQuestData(UpdatedQuestData newQuestData)
    {
        var changeTracker = ServerService.Server.DataChangeTracker;
        var changeCountBefore = changeTracker.CompletedChangeCount;
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.UpdateQuestData, newQuestData);
        // The reply may lack other changes that were made during the call, for example a claimed quest.
        var wasOnlyChange = changeTracker.CompletedChangeCount == changeCountBefore + 1;
        // The tracker counts this call too. If the count goes from 4 to 5, the reply is complete
        // and is stored, and if it reaches 6, the quests are read again. Without a reply the
        // result is null.
        return reply is null || wasOnlyChange ? StoreQuests(reply) : await GetQuestData();
    }

    public async Task<RerollQuestResultData?> RerollQuest(RerollQuestRequestData rerollQuestRequest)
    {
        const int cannotReroll = 0;
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.RerollQuest, rerollQuestRequest);
        if (reply is null || ServerFunction.Parse<RerollQuestResultData>(reply.returningData) is not { } result)
            return null;
        if (result.state != cannotReroll)
            await GetQuestData();
        // The flag is cleared even if the reroll was not possible, but it stays set if the call
        // failed.
        QuestsService.DEBUG_FORCEREROLL[rerollQuestRequest.questType] = false;
        return result;
    }

    /// <summary>Returns the rewards for a new level, or null if there is no new level or the call fails.</summary>
    public async Task<RewardUnlockData?> ClaimQuestReward(AllTrackedQuestData.TrackedQuestData assignedTrackData)
    {
        var reply =
            await ServerFunction.CallThatChangesData(AzureFunctionKeys.ClaimQuestReward,
                assignedTrackData.playfabQuestData!.questID);
        if (reply.Result<ClaimQuestResultData>() is not { } result)
            return null;
        if (result.rewardData is { } reward)
            RewardService.instance.ProcessReward(reward);
        assignedTrackData.claimed = true;
        // During the call, a refresh may have put another object for this quest into UserTrackedQuests.
        var questData = assignedTrackData.playfabQuestData;
        // Quests are looked up by type and tracked statistic, so the id must match too. Otherwise
        // a new quest that has taken this place would be marked as claimed.
        if (UserTrackedQuests.allQuests.GetValueOrDefault((QuestTypes)questData.questType)?.allActiveQuests
                .GetValueOrDefault(questData.trackedStat) is { } currentQuest
            && currentQuest.playfabQuestData?.questID == questData.questID)
            currentQuest.claimed = true;
        User.OnPlayfabPlayerDataSet?.Invoke();
        if (result.playerExperienceData is { } experience)
            userCoreData.playerExperienceData = experience;
        if (result.rewardUnlockData is not null)
        {
            // Both reads must end before the rewards are marked as received, because the marking
            // relies on data that already includes them.
            await ServerService.CatchConnectionLoss(Task.WhenAll(
                ServerService.User.FetchInventory(), FetchPlayerData()));
            MarkLevelUpRewardsAsReceived(result.rewardUnlockData);
        }
        return result.rewardUnlockData;
    }

    /// <summary>Only works on servers that allow developer functions.</summary>
    public async Task<bool> UpdateQuestsDebug(UpdateQuestDataDebug updateQuestDataDebug)
    {
        if (await ServerFunction.CallThatChangesData(AzureFunctionKeys.UpdateQuestsDebug,
            updateQuestDataDebug) is not { results: ResultsType.Success })
            return false;
        // True tells the caller that the server made the change, whatever this read returns.
        await GetQuestData();
        return true;
    }

    AllTrackedQuestData? StoreQuests(ResultsData? reply)
    {
        // A reply without quests keeps the old ones and returns them, so null means that the
        // server gave no reply.
        if (reply.Result<AllTrackedQuestData>() is { } quests)
            UserTrackedQuests = quests;
        return reply is null ? null : UserTrackedQuests;
    }
}
