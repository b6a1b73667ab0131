/*
 * Shows one quest as a paper row whose bar counts from the amount before the match to the current
 * one. AddTo builds the row and assigns its parts, which Show needs. Show then sets the text and
 * starts a tween, and its two local functions draw each step and swap the numbers for the check
 * mark at the end.
 */
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

sealed class QuestProgressEntry : Component
{
    public static readonly Vector2 Size = new(860, 128);

    UILocLabelTextMesh description = null!, progressText = null!;
    Bar progressBar = null!;
    SceneObject completedMark = null!;

    public void Show(TrackedQuestData quest, int amountBeforeMatch)
    {
        if (quest.playfabQuestData is not { } definition)
            return;
        // At least 1, because ShowProgress divides by it.
        var requiredAmount = Math.Max(1, definition.requiredAmount);
        var questRow = QuestsService.instance.localQuestData.allLocalQuestData.Find(
            row => row.questID == definition.questID);
        description.Set(new LocID(questRow?.locString ?? ""), [$"{requiredAmount}"]);
        // Both ends are limited to the required amount: 18 before and 25 now, of 20, give a bar
        // that runs from 18 to 20.
        var (from, to) = (Math.Min(amountBeforeMatch, requiredAmount), Math.Min(quest.currentAmount, requiredAmount));
        ShowProgress(from);
        SetCompletedMarkVisible(false);
        // The numbers stay visible until the tween ends, even for a completed quest. At fraction
        // 0.5 between 3 and 6 of 20, the bar stands at 4.5 / 20 = 0.225 while the text shows 4/20,
        // since MathF.Round takes a half to the even number.
        Tween.Start(Object, 0.9f, fraction => ShowProgress(from + (to - from) * fraction)).WithDelay(0.5f)
            .Then(() => SetCompletedMarkVisible(to >= requiredAmount));

        void SetCompletedMarkVisible(bool isVisible)
        {
            completedMark.SetActive(isVisible);
            progressText.Object.SetActive(!isVisible);
        }

        void ShowProgress(float currentAmount)
        {
            progressBar.Amount = currentAmount / requiredAmount;
            progressText.SetTextDirectly($"{(int)MathF.Round(currentAmount)}/{requiredAmount}");
        }
    }

    public static QuestProgressEntry AddTo(SceneObject parent)
    {
        var paper = parent.AddPaper();
        paper.Area.SizeDelta = Size;
        return paper.Object.Add<QuestProgressEntry>(entry =>
        {
            entry.description = paper.Object.AddLabel(
                LocIDs.Empty_Loc_String, TextStyle.PaperTitle with { Size = 36 }, TextAlignment.Left);
            entry.description.Area.Fill(left: 34, bottom: 58, right: 150, top: 12);
            entry.progressBar = paper.Object.AddBar(Tone.Green);
            // The negative top margin puts the bar's upper edge 58 units above the bottom of the
            // paper, where the description begins.
            entry.progressBar.Area.SetAnchorsAndMargins(
                min: Vector2.Zero, max: new(1, 0), left: 30, bottom: 18, right: 180, top: -58);
            entry.progressText = paper.Object.AddText("", TextStyle.PaperTitle with { Size = 36 });
            entry.progressText.Area.Place(anchor: new(1, 0), position: new(-20, 14), size: new(150, 48));
            var completedMark = paper.Object.AddDisc(Tone.Red);
            completedMark.Area.Place(anchor: new(1, 0.5f), position: new(-92, 0), size: new(96), pivot: new(0.5f));
            completedMark.Object.AddIcon("check-mark").Area.Fill(18, 18, 18, 18);
            entry.completedMark = completedMark.Object;
        });
    }
}
