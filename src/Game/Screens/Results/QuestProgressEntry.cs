using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>Shows a quest that made progress in the match. A completed quest gets a seal.</summary>
sealed class QuestProgressEntry : Component
{
    public static readonly Vector2 Size = new(860, 128);

    UILocLabelTextMesh description = null!, progressText = null!;
    Bar progressBar = null!;
    SceneObject seal = null!;

    /// <param name="previousAmount">The progress before the match.</param>
    public void Show(TrackedQuestData quest, int previousAmount)
    {
        if (quest.playfabQuestData is not { } definition)
            return;
        var required = Math.Max(1, definition.requiredAmount);
        var questRow = QuestsService.instance.localQuestData.allLocalQuestData.Find(
            row => row.questID == definition.questID);
        description.Set(new LocID(questRow?.locString ?? ""), [$"{required}"]);
        var (from, to) = (Math.Min(previousAmount, required), Math.Min(quest.currentAmount, required));
        ShowProgress(from);
        ShowSeal(false);
        Tween.Start(Object, 0.9f, fraction => ShowProgress(from + (to - from) * fraction)).WithDelay(0.5f)
            .Then(() => ShowSeal(to >= required));

        void ShowSeal(bool isDone)
        {
            seal.SetActive(isDone);
            progressText.Object.SetActive(!isDone);
        }

        void ShowProgress(float currentAmount)
        {
            progressBar.Amount = currentAmount / required;
            progressText.SetTextDirectly($"{(int)MathF.Round(currentAmount)}/{required}");
        }
    }

    public static QuestProgressEntry AddTo(SceneObject parent)
    {
        var paper = parent.AddPaper();
        paper.Area.SizeDelta = Size;
        return paper.Object.Add<QuestProgressEntry>(entry =>
        {
            entry.description = paper.Object.AddLabel(0, TextStyle.Heading with { Size = 36 }, TextAlignment.Left);
            entry.description.Area.Fill(34, 58, 150, 12);
            entry.progressBar = paper.Object.AddBar(Tone.Green);
            entry.progressBar.Area.FillPart(Vector2.Zero, new(1, 0), 30, 18, 180, -58);
            entry.progressText = paper.Object.AddText("", TextStyle.Heading with { Size = 36 });
            entry.progressText.Area.Place(new(1, 0), new(-20, 14), new(150, 48));
            var seal = paper.Object.AddDisc(Tone.Red);
            seal.Area.Place(new(1, 0.5f), new(-92, 0), new(96), new(0.5f));
            seal.Object.AddIcon("check-mark").Area.Fill(18, 18, 18, 18);
            entry.seal = seal.Object;
        });
    }
}
