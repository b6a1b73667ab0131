/*
 * Hands the active quests of one type to its rows, and later collects the rows' quests as a map
 * from tracked statistic to quest id.
 */
namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public sealed class QuestDebugItemGroup : Component
{
    public QuestTypes questType;

    public (int Lowest, int Highest) questIDRange;

    public List<QuestDebugItem> questDebugItems = [];

    public void Setup(AllTrackedQuestData.TrackedQuestType quests)
    {
        // Zip stops at the shorter sequence, so surplus quests are not shown and surplus rows stay
        // as they were.
        foreach (var (quest, item) in quests.allActiveQuests.Values.Zip(questDebugItems))
            item.Setup(quest, new Vector2(questIDRange.Lowest, questIDRange.Highest));
    }

    public Dictionary<int, int> GetResults()
    {
        var questIdsByStatistic = new Dictionary<int, int>();
        // Rows without a quest are left out. If two quests share a statistic, the first one stays,
        // so the result has fewer entries than rows.
        foreach (var quest in questDebugItems.Select(item => item.quest).OfType<AllPlayfabQuestData.PlayfabQuestData>())
            questIdsByStatistic.TryAdd(quest.trackedStat, quest.questID);
        return questIdsByStatistic;
    }
}
