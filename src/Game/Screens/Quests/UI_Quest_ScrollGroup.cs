using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>A list of quests that scrolls. The quests with the most progress come first.</summary>
public sealed class UI_Quest_ScrollGroup : Component
{
    public Template questDisplayPrefab = null!;
    public RectTransform contentHolder = null!;
    public StackLayout layoutGroup = null!;
    public List<UI_Quest_DisplayItem> spawnedDisplayItems = [];

    /// <summary>
    /// The statistic that each quest tracks, in the order of the quests when the player opened the screen. Claiming a
    /// reward does not change this order.
    /// </summary>
    List<int> questOrder = [];

    internal static UI_Quest_ScrollGroup AddTo(SceneObject parent, Vector2 itemSize)
    {
        var view = parent.AddScrollView(0);
        return view.Object.Add<UI_Quest_ScrollGroup>(group =>
        {
            (group.questDisplayPrefab, group.contentHolder) = (UI_Quest_DisplayItem.Template(itemSize), view.Content!);
            group.layoutGroup = view.Content!.Object.Get<StackLayout>()!;
            // The layout does not set the height of the list, because Setup() does.
            (group.layoutGroup.FitsContent, group.layoutGroup.StretchesChildren, group.layoutGroup.Spacing) =
                (false, false, new(14));
            group.layoutGroup.Padding = new(0, 0, 0, 14);
        });
    }

    /// <param name="canbeClaimed">Whether the player can claim and exchange quests in this list.</param>
    public void Setup(TrackedQuestType quests, bool canbeClaimed)
    {
        foreach (var item in spawnedDisplayItems)
            item.Object.Destroy();
        spawnedDisplayItems = [];
        var spacing = layoutGroup.Spacing.Y;
        var height = spacing;
        foreach (var quest in quests.allActiveQuests.Values.Where(static quest => quest.playfabQuestData is not null))
        {
            var item = questDisplayPrefab.Instantiate<UI_Quest_DisplayItem>(contentHolder.Object);
            item.Setup(quest, canbeClaimed, SetRerollButtonState);
            spawnedDisplayItems.Add(item);
            height += item.rectTransform.Size.Y + spacing;
        }
        contentHolder.SizeDelta = contentHolder.SizeDelta with { Y = height + spacing };
        spawnedDisplayItems.Sort(SortByCompletion);
        var newOrder = spawnedDisplayItems.ConvertAll(GetTrackedStat);
        if (questOrder.Count == newOrder.Count && newOrder.TrueForAll(questOrder.Contains))
            spawnedDisplayItems.Sort(
                (a, b) => questOrder.IndexOf(GetTrackedStat(a)).CompareTo(questOrder.IndexOf(GetTrackedStat(b))));
        else
            questOrder = newOrder;
        RefreshOrderOfPrefabs();
    }

    /// <summary>Lets the list sort the quests again when the player next opens the screen.</summary>
    public void ForgetOrder() => questOrder = [];

    public void ScrollToTop() => Get<ScrollView>()!.NormalizedPosition = Vector2.Zero;

    public int SortByCompletion(UI_Quest_DisplayItem a, UI_Quest_DisplayItem b) =>
        b.GetCompletionLerp().CompareTo(a.GetCompletionLerp());

    static int GetTrackedStat(UI_Quest_DisplayItem item) => item.assignedTrackData!.playfabQuestData!.trackedStat;

    public void RefreshOrderOfPrefabs()
    {
        for (var i = 0; i < spawnedDisplayItems.Count; i++)
            spawnedDisplayItems[i].Object.SiblingIndex = i;
    }

    public void SetRerollButtonState(UI_Quest_DisplayItem.RerollButtonState state)
    {
        foreach (var item in spawnedDisplayItems)
            item.SetRerollButtonState(state, true);
    }
}
