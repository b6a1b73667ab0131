using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>A scrolling list of quests, sorted by progress.</summary>
public sealed class UI_Quest_ScrollGroup : Component
{
    public Template questDisplayPrefab = null!;
    public RectTransform contentHolder = null!;
    public StackLayout layoutGroup = null!;
    public List<UI_Quest_DisplayItem> spawnedDisplayItems = [];

    List<int> statOrder = [];

    internal static UI_Quest_ScrollGroup AddTo(SceneObject parent, Vector2 itemSize)
    {
        var view = parent.AddScrollView(padding: 0);
        return view.Object.Add<UI_Quest_ScrollGroup>(group =>
        {
            (group.questDisplayPrefab, group.contentHolder) = (UI_Quest_DisplayItem.CreateTemplate(itemSize), view.Content!);
            group.layoutGroup = view.Content!.Object.Get<StackLayout>()!;
            // Setup() sets the height of the list.
            (group.layoutGroup.ResizesToContent, group.layoutGroup.StretchesChildren, group.layoutGroup.Spacing) =
                (false, false, new(14));
            group.layoutGroup.Padding = new(0, 0, 0, 14);
        });
    }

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
        var newStatOrder = spawnedDisplayItems.ConvertAll(GetTrackedStat);
        // The quests do not change places while the player claims rewards.
        if (statOrder.Count == newStatOrder.Count && newStatOrder.TrueForAll(statOrder.Contains))
            spawnedDisplayItems.Sort(
                (a, b) => statOrder.IndexOf(GetTrackedStat(a)).CompareTo(statOrder.IndexOf(GetTrackedStat(b))));
        else
            statOrder = newStatOrder;
        RefreshOrderOfPrefabs();
    }

    /// <summary>The next call of <see cref="Setup"/> sorts the quests by progress again.</summary>
    public void ForgetOrder() => statOrder = [];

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
            item.SetRerollButtonState(state, ignoreDebug: true);
    }
}
