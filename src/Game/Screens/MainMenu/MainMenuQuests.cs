using TrackedQuest = Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData.TrackedQuestData;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A board with the two quests that are closest to completion.</summary>
public sealed class MainMenuQuests : Component
{
    readonly List<QuestNote> notes = [];
    SceneObject completedBadge = null!;

    internal static MainMenuQuests AddTo(SceneObject parent, Action onPressed)
    {
        var area = parent.AddArea("Quests");
        area.Place(new(0, 1), new(48, -340), new(388, 320));
        area.Object.Add<Button>(button => button.OnClick += onPressed);
        foreach (var x in (ReadOnlySpan<float>)[34, 334])
            area.Object.AddPainting(new WoodBoard(Palette.Oak) { CornerRadius = 6, Thickness = 0 }, "Post")
                .Area.Place(Vector2.Zero, new(x, -84), new(20, 120));
        var board = area.Object.AddBoard(Palette.Pine);
        board.Area.Fill();
        var quests = area.Object.Add<MainMenuQuests>();
        for (var i = 0; i < 2; i++)
            quests.notes.Add(AddNote(board.Object, i));
        var roof = area.Object.AddRoof(Palette.Lilac);
        roof.Area.FillPart(new(0, 1), Vector2.One, -24, -16, -24, -56);
        roof.Object.AddLabel(LocIDs.Quests_Title, TextStyle.Title with { Size = 38 }).Area.Fill(40, 6, 40, -4);
        quests.completedBadge = area.Object.AddBadge("!").Object.Parent!;
        RectTransform.Of(quests.completedBadge).Place(Vector2.One, new(4, -10), new(54), new(0.5f));
        quests.completedBadge.Get<Painting>()!.IsRaycastTarget = true;
        return quests;
    }

    public void Refresh()
    {
        var quests = QuestsService.instance.GetTrackData()
            .allQuests.Values.SelectMany(period => period.allActiveQuests.Values)
            .Where(quest => quest is { claimed: false, playfabQuestData: not null })
            .OrderByDescending(GetProgress).ToList();
        for (var i = 0; i < notes.Count; i++)
            notes[i].Show(quests.ElementAtOrDefault(i));
        completedBadge.SetActive(quests.Exists(quest => GetProgress(quest) >= 1));
    }

    // While the menu is visible, quests can make progress, and a new day can bring new quests.
    protected override void OnEnable()
    {
        QuestsService.OnProgressConfirmed += Refresh;
        QuestsService.OnRenewed += Refresh;
    }

    protected override void OnDisable()
    {
        QuestsService.OnProgressConfirmed -= Refresh;
        QuestsService.OnRenewed -= Refresh;
    }

    static float GetProgress(TrackedQuest quest) => (float)quest.currentAmount / quest.playfabQuestData!.requiredAmount;

    static QuestNote AddNote(SceneObject board, int index)
    {
        var paper = board.AddPaper();
        paper.IsRaycastTarget = false;
        paper.Area.FillPart(new(0, 1), Vector2.One, 18, -164 - index * 144, 18, 28 + index * 144);
        paper.Object.LocalAngles = new(0, 0, index == 0 ? 1.2f : -1);
        var text = paper.Object.AddLabel(0, TextStyle.Body with { Size = 27 }, Engine.Text.TextAlignment.Left);
        text.Area.Fill(16, 40, 12, 4);
        (text.TextMesh.LineSpacing, text.TextMesh.SmallestSize) = (-14, 24);
        var bar = paper.Object.AddBar(Tone.Green);
        bar.Area.Place(Vector2.Zero, new(16, 10), new(208, 28));
        var progressText =
            paper.Object.AddText("", TextStyle.Body with { Size = 28 }, Engine.Text.TextAlignment.Right);
        progressText.Area.Place(new(1, 0), new(-14, 4), new(112, 40));
        return new QuestNote(paper.Object, text, bar, progressText);
    }

    sealed record QuestNote(SceneObject Paper, UILocLabelTextMesh Text, Bar Bar, UILocLabelTextMesh ProgressText)
    {
        public void Show(TrackedQuest? quest)
        {
            Paper.SetActive(quest is not null);
            if (quest is null)
                return;
            var (questData, doneAmount) =
                (quest.playfabQuestData!, Math.Min(quest.currentAmount, quest.playfabQuestData!.requiredAmount));
            var textRow = QuestsService.instance.localQuestData.allLocalQuestData.Find(
                row => row.questID == questData.questID);
            Text.Set(new LocID(textRow?.locString ?? ""), [$"{questData.requiredAmount}"]);
            Bar.Amount = GetProgress(quest);
            ProgressText.SetTextDirectly($"{doneAmount}/{questData.requiredAmount}");
        }
    }
}
