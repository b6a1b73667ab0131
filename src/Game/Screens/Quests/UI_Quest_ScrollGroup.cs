/*
 * Creates one UI_Quest_DisplayItem for each active quest that has quest data, and puts them in
 * order. Setup replaces the old items, sizes the content, sorts by progress or by the remembered
 * order, and finally applies the order of the list to the scene objects. The group also gives each
 * item its own SetRerollButtonState as a callback, so a reroll started in one item switches the
 * buttons of the whole list.
 */
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>A scrolling list of quests, sorted by progress.</summary>
public sealed class UI_Quest_ScrollGroup : Component
{
    public Template questDisplayPrefab = null!;
    public RectTransform contentHolder = null!;
    public StackLayout layoutGroup = null!;
    public List<UI_Quest_DisplayItem> spawnedDisplayItems = [];

    /// <summary>
    /// Quest keys in the order last sorted by progress. If it is empty, Setup stores a fresh order
    /// for its quests.
    /// </summary>
    List<int> questOrder = [];

    internal static UI_Quest_ScrollGroup AddTo(SceneObject parent, Vector2 itemSize)
    {
        var view = parent.AddScrollView(padding: 0);
        return view.Object.Add<UI_Quest_ScrollGroup>(group =>
        {
            (group.questDisplayPrefab, group.contentHolder) =
                (UI_Quest_DisplayItem.CreateTemplate(itemSize), view.Content!);
            group.layoutGroup = view.Content!.Object.Get<StackLayout>()!;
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
        // The layout does not resize the content, so the height is added up here. Three items of
        // 200 with a spacing of 14 give 14 + 3 * 214 + 14 = 670.
        var height = spacing;
        foreach (var quest in quests.allActiveQuests.Values.Where(static quest => quest.playfabQuestData is not null))
        {
            var item = questDisplayPrefab.Instantiate<UI_Quest_DisplayItem>(contentHolder.Object);
            item.Setup(quest, canbeClaimed, SetRerollButtonState);
            spawnedDisplayItems.Add(item);
            height += item.rectTransform.Size.Y + spacing;
        }
        contentHolder.SizeDelta = contentHolder.SizeDelta with { Y = height + spacing };
        // Puts the highest progress first, such as 0.8, 0.4, then -1 for a claimed quest.
        spawnedDisplayItems.Sort(SortByCompletion);
        var newQuestOrder = spawnedDisplayItems.ConvertAll(GetQuestKey);
        // The same quests keep their order, so that none of them moves when the player claims a reward.
        if (questOrder.Count == newQuestOrder.Count && newQuestOrder.TrueForAll(questOrder.Contains))
            spawnedDisplayItems.Sort(
                (a, b) => questOrder.IndexOf(GetQuestKey(a)).CompareTo(questOrder.IndexOf(GetQuestKey(b))));
        else
            questOrder = newQuestOrder;
        RefreshOrderOfPrefabs();
    }

    /// <summary>The next call of <see cref="Setup"/> sorts the quests by progress again.</summary>
    public void ForgetQuestOrder() => questOrder = [];

    public void ScrollToTop() => Get<ScrollView>()!.ScrolledFraction = Vector2.Zero;

    public int SortByCompletion(UI_Quest_DisplayItem a, UI_Quest_DisplayItem b) =>
        b.GetCompletionLerp().CompareTo(a.GetCompletionLerp());

    /// <summary>
    /// Quests are recognised by the stat they track, not by their ID, so a new quest for the same
    /// stat takes over the remembered place.
    /// </summary>
    static int GetQuestKey(UI_Quest_DisplayItem item) => item.assignedTrackData!.playfabQuestData!.trackedStat;

    public void RefreshOrderOfPrefabs()
    {
        // Sorting the list does not move the scene objects; their sibling index does.
        for (var i = 0; i < spawnedDisplayItems.Count; i++)
            spawnedDisplayItems[i].Object.SiblingIndex = i;
    }

    public void SetRerollButtonState(UI_Quest_DisplayItem.RerollButtonState state)
    {
        // Each item still turns the state into off if its own quest cannot be rerolled.
        foreach (var item in spawnedDisplayItems)
            item.SetRerollButtonState(state, ignoreDebug: true);
    }
}
