/*
 * Builds a clickable quest board with two paper notes and a badge for completed quests. Refresh
 * collects the unclaimed quests, sorts them by progress and hands the first two to the notes,
 * which show or hide themselves. While the component is enabled, it refreshes whenever
 * QuestsService confirms progress or renews quests. Enabling only subscribes, so the owner must
 * call Refresh for the first contents and after changes made while the board was disabled.
 */
using TrackedQuest = Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData.TrackedQuestData;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>
/// A board with the two quests that have progressed furthest. Completed quests stay until their reward is claimed.
/// </summary>
public sealed class MainMenuQuests : Component
{
    readonly List<QuestNote> notes = [];
    SceneObject completedBadge = null!;

    internal static MainMenuQuests AddTo(SceneObject parent, Action onClick)
    {
        var area = parent.AddArea("Quests");
        area.Place(new(0, 1), new(48, -340), new(388, 320));
        area.Object.Add<Button>(button => button.OnClick += onClick);
        foreach (var postX in (ReadOnlySpan<float>)[34, 334])
            area.Object.AddPainting(new WoodBoard(Palette.Oak) { CornerRadius = 6, Thickness = 0 }, "Post")
                .Area.Place(Vector2.Zero, new(postX, -84), new(20, 120));
        var board = area.Object.AddWoodBoard(Palette.Pine);
        board.Area.Fill();
        var mainMenuQuests = area.Object.Add<MainMenuQuests>();
        for (var i = 0; i < 2; i++)
            mainMenuQuests.notes.Add(AddNote(board.Object, i));
        var roof = area.Object.AddRoof(Palette.Lilac);
        roof.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -24, bottom: -16, right: -24, top: -56);
        roof.Object.AddLabel(LocIDs.Quests_Title, TextStyle.Title with { Size = 38 })
            .Area.Fill(left: 40, bottom: 6, right: 40, top: -4);
        // AddTextInBadge returns the text, so the badge to show and hide is its parent.
        mainMenuQuests.completedBadge = area.Object.AddTextInBadge("!").Object.Parent!;
        RectTransform.Of(mainMenuQuests.completedBadge).Place(Vector2.One, new(4, -10), new(54), new(0.5f));
        mainMenuQuests.completedBadge.Get<ArtworkImage>()!.IsRaycastTarget = true;
        return mainMenuQuests;
    }

    public void Refresh()
    {
        // Quests without playfabQuestData are dropped here because GetProgress and QuestNote.Show
        // rely on it. Completed quests have a progress of at least 1 and therefore come first.
        var quests = QuestsService.instance.GetTrackData()
            .allQuests.Values.SelectMany(questsOfType => questsOfType.allActiveQuests.Values)
            .Where(quest => quest is { claimed: false, playfabQuestData: not null })
            .OrderByDescending(GetProgress).ToList();
        // With fewer than two quests, the missing entries are null and their notes disappear.
        for (var i = 0; i < notes.Count; i++)
            notes[i].Show(quests.ElementAtOrDefault(i));
        // Checks the whole list, not just the two quests on the notes.
        completedBadge.SetActive(quests.Exists(quest => GetProgress(quest) >= 1));
    }

    protected override void OnEnable()
    {
        QuestsService.OnProgressConfirmed += Refresh;
        QuestsService.OnQuestsRenewed += Refresh;
    }

    /// <summary>
    /// The events are static, so without this they would keep the board referenced and refresh it
    /// while it is disabled.
    /// </summary>
    protected override void OnDisable()
    {
        QuestsService.OnProgressConfirmed -= Refresh;
        QuestsService.OnQuestsRenewed -= Refresh;
    }

    /// <summary>
    /// The cast comes before the division, as integers would give 0 for every unfinished quest. The
    /// result isn't capped: 12 of 10 gives 1.2.
    /// </summary>
    static float GetProgress(TrackedQuest quest) => (float)quest.currentAmount / quest.playfabQuestData!.requiredAmount;

    static QuestNote AddNote(SceneObject board, int index)
    {
        var paper = board.AddPaper();
        paper.IsRaycastTarget = false;
        // Both margins count from the board's top edge. Note 0 spans 28 to 164 and note 1 spans
        // 172 to 308, so each is 136 high with a gap of 8 between them.
        paper.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
            left: 18, bottom: -164 - index * 144, right: 18, top: 28 + index * 144);
        paper.Object.LocalAngles = new(0, 0, index == 0 ? 1.2f : -1);
        var questText =
            paper.Object.AddLabel(textId: 0, TextStyle.Body with { Size = 27 }, Engine.Text.TextAlignment.Left);
        questText.Area.Fill(left: 16, bottom: 40, right: 12, top: 4);
        (questText.TextMesh.LineSpacing, questText.TextMesh.SmallestFontSize) = (-14, 24);
        var bar = paper.Object.AddBar(Tone.Green);
        bar.Area.Place(Vector2.Zero, new(16, 10), new(208, 28));
        var progressText =
            paper.Object.AddText("", TextStyle.Body with { Size = 28 }, Engine.Text.TextAlignment.Right);
        progressText.Area.Place(new(1, 0), new(-14, 4), new(112, 40));
        return new QuestNote(paper.Object, questText, bar, progressText);
    }

    sealed record QuestNote(SceneObject Paper, UILocLabelTextMesh Text, Bar Bar, UILocLabelTextMesh ProgressText)
    {
        public void Show(TrackedQuest? quest)
        {
            Paper.SetActive(quest is not null);
            if (quest is null)
                return;
            // The amount is capped for the text only, so 12 of 10 reads as 10/10.
            var (questData, completedAmount) =
                (quest.playfabQuestData!, Math.Min(quest.currentAmount, quest.playfabQuestData!.requiredAmount));
            // The quest's text is looked up by id in the local data; if no row matches, the LocID
            // is made from an empty string.
            var textRow = QuestsService.instance.localQuestData.allLocalQuestData.Find(
                row => row.questID == questData.questID);
            Text.Set(new LocID(textRow?.locString ?? ""), [$"{questData.requiredAmount}"]);
            Bar.Amount = GetProgress(quest);
            ProgressText.SetTextDirectly($"{completedAmount}/{questData.requiredAmount}");
        }
    }
}
