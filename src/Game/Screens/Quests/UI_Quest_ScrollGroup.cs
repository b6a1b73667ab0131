using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>The quests of a day or of a week, sorted by their progress.</summary>
public sealed class UI_Quest_ScrollGroup : Component
{
    public Template questDisplayPrefab = null!;
    public RectTransform contentHolder = null!;
    public StackLayout layoutGroup = null!;
    public List<UI_Quest_DisplayItem> spawnedDisplayItems = [];

    /// <summary>
    /// The order of the quests when the player opened the screen. It stays the same while rewards are claimed.
    /// </summary>
    List<int> questOrder = [];

    internal static UI_Quest_ScrollGroup AddTo(SceneObject parent, Vector2 itemSize)
    {
        var view = parent.AddScroll(0);
        return view.Object.Add<UI_Quest_ScrollGroup>(group =>
        {
            (group.questDisplayPrefab, group.contentHolder) = (UI_Quest_DisplayItem.Template(itemSize), view.Content!);
            group.layoutGroup = view.Content!.Object.Get<StackLayout>()!;
            // The height is set in <c>Setup</c>.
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
        var sorted = spawnedDisplayItems.ConvertAll(GetTrackedStat);
        if (questOrder.Count == sorted.Count && sorted.TrueForAll(questOrder.Contains))
            spawnedDisplayItems.Sort(
                (a, b) => questOrder.IndexOf(GetTrackedStat(a)).CompareTo(questOrder.IndexOf(GetTrackedStat(b))));
        else
            questOrder = sorted;
        RefreshOrderOfPrefabs();
    }

    /// <summary>
    /// Called when the player leaves the screen, so that the quests are sorted again at the next visit.
    /// </summary>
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
