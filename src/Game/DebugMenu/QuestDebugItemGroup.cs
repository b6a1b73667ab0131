namespace Korvu.Game.DebugMenu;

/// <summary>The quests of one period. Currently unused: no screen contains the menu.</summary>
public sealed class QuestDebugItemGroup : Component
{
    public QuestTypes questType;

    /// <summary>The lowest and the highest id that can be entered.</summary>
    public (int Lowest, int Highest) questIDRange;

    public List<QuestDebugItem> questDebugItems = [];

    public void Setup(AllTrackedQuestData.TrackedQuestType quests)
    {
        foreach (var (quest, item) in quests.allActiveQuests.Values.Zip(questDebugItems))
            item.Setup(quest, new Vector2(questIDRange.Lowest, questIDRange.Highest));
    }

    /// <summary>
    /// The chosen quest for each statistic. If two quests use the same statistic, the first one is taken.
    /// </summary>
    public Dictionary<int, int> GetResults()
    {
        var results = new Dictionary<int, int>();
        foreach (var quest in questDebugItems.Select(item => item.quest).OfType<AllPlayfabQuestData.PlayfabQuestData>())
            results.TryAdd(quest.trackedStat, quest.questID);
        return results;
    }
}
