namespace Korvu.Game.DebugMenu;

/// <summary>The daily or the weekly quests in <see cref="QuestDebugMenu"/>. Currently unused.</summary>
public sealed class QuestDebugItemGroup : Component
{
    public QuestTypes questType;

    public (int Lowest, int Highest) questIDRange;

    public List<QuestDebugItem> questDebugItems = [];

    public void Setup(AllTrackedQuestData.TrackedQuestType quests)
    {
        foreach (var (quest, item) in quests.allActiveQuests.Values.Zip(questDebugItems))
            item.Setup(quest, new Vector2(questIDRange.Lowest, questIDRange.Highest));
    }

    /// <summary>
    /// Returns the quests' ids. The key is the statistic that the quest counts. If two quests count the same statistic,
    /// only the first one is returned.
    /// </summary>
    public Dictionary<int, int> GetResults()
    {
        var questIdsByStatistic = new Dictionary<int, int>();
        foreach (var quest in questDebugItems.Select(item => item.quest).OfType<AllPlayfabQuestData.PlayfabQuestData>())
            questIdsByStatistic.TryAdd(quest.trackedStat, quest.questID);
        return questIdsByStatistic;
    }
}
