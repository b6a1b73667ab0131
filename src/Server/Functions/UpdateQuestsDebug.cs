/*
 * Replaces the daily and weekly quests with those whose ids the request names, but only if
 * DeveloperFunctions is on. Run refreshes the quests, and SetQuests then overwrites both sets. An
 * unknown id raises a Refusal, which also undoes daily quests that are already set.
 */
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Lets developers choose the player's quests.</summary>
public sealed class UpdateQuestsDebug(PlayerStore players, ContentLookup data, QuestBoard quests, ServerOptions options)
    : PlayerFunction<UpdateQuestDataDebug>(players)
{
    protected override object? Run(Player player, UpdateQuestDataDebug request)
    {
        if (!options.DeveloperFunctions)
            throw new Refusal("This is for developers.");
        var questsByType = quests.Refresh(player).allQuests;
        SetQuests(questsByType[QuestTypes.Daily], request.dailyQuests);
        SetQuests(questsByType[QuestTypes.Weekly], request.weeklyQuests);
        return null;
    }

    /// <summary>
    /// Uses only the ids, not the keys of questIdsByStat; the new keys come from each quest's
    /// trackedStat. ToDictionary throws if two of the quests track the same statistic.
    /// </summary>
    void SetQuests(AllTrackedQuestData.TrackedQuestType trackedQuests, Dictionary<int, int> questIdsByStat) =>
        trackedQuests.allActiveQuests = questIdsByStat.Values
            .Select(id => data.Quests.FirstOrDefault(quest => quest.questID == id)
                ?? throw new Refusal($"There is no quest {id}."))
            .ToDictionary(quest => quest.trackedStat,
                quest => new AllTrackedQuestData.TrackedQuestData { playfabQuestData = quest });
}
