using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

// The popup looks like a war banner with the challenger in front of it.
public sealed partial class PNL_ChallengeIncoming
{
    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_ChallengeIncoming>(Hub_UIPanelIds.Matchmaking_ChallengeIncoming, static panel =>
        {
            var stand = panel.Stand(new(620, 760));
            stand.AddHangingScroll(Dyes.Wine).Area.Fill();
            stand.AddDrawing(static (canvas, area) =>
            {
                using var cloth = Craft.Round(area, 8);
                canvas.Fill(cloth, Craft.Of("#FF9A4A"), Craft.Of("#D8343E"));
                canvas.Save();
                canvas.ClipPath(cloth, antialias: true);
                canvas.Rays(area.MidX, area.Top + 210, area.Height, Craft.Of("#FFE08A"), 16, 0.45f);
                canvas.Restore();
            }, 0, "Banner").Area.Fill(34, 52, 34, 52);
            (panel.anybody, panel.challenger) = (stand.AddPuppet("rival").Object, stand.AddCreature());
            foreach (var figure in (ReadOnlySpan<SceneObject>)[panel.anybody, panel.challenger.Object])
                RectTransform.Of(figure).At(new(0.5f, 1), new(0, -368), new(560, 420), new(0.5f, 0));
            var title = stand.AddBand(LocIDs.Matchmaking_ChallengeIncoming, Dyes.Wine, 58);
            title.Sign.Between(new(0, 1), Vector2.One, -16, -436, -16, 340);

            panel.ChallengedGroup = AddFace(stand);
            var face = panel.ChallengedGroup.Object;
            panel.nameLabel = face.AddText("", TypeStyle.Title);
            panel.nameLabel.Area.Between(Vector2.Zero, new(1, 0), 50, 214, 50, -300);
            panel.selectDeckButton =
                face.AddButton(LocIDs.Matchmaking_SelectDeck, Tone.Blue, panel.UI_SelectDeckButtonPressed);
            panel.selectDeckButton.Area.At(new(0.5f, 0), new(0, 104), new(470, 92), new(0.5f, 0));
            var keys = face.AddButtonRow();
            panel.declineButton = keys.AddButton(LocIDs.Social_Decline, Tone.Plum, panel.UI_DeclineChallenge)
                .On(Key.Escape);
            panel.acceptButton = keys.AddButton(LocIDs.Social_Accept, Tone.Green, panel.UI_AcceptChallenge)
                .On(Key.Enter);
            (panel.AcceptedGroup, _) = AddAnswer(LocIDs.Matchmaking_Starting);
            (panel.DeclinedGroup, _) = AddAnswer(LocIDs.Matchmaking_AfterDeclining);
            (panel.ChallengeCancelledGroup, panel.cancelledLabel) = AddAnswer(LocIDs.Matchmaking_OtherUserCancelled);

            (CanvasGroup, UILocLabelTextMesh) AddAnswer(LocID text)
            {
                var answer = AddFace(stand);
                var label = answer.Object.AddLabel(text, TypeStyle.Title with { Size = 46 });
                label.Area.Between(Vector2.Zero, new(1, 0), 60, 70, 60, -310);
                return (answer, label);
            }
        });

    static CanvasGroup AddFace(SceneObject board)
    {
        var face = board.AddArea("Face");
        face.Fill();
        return face.Object.Add<CanvasGroup>();
    }
}
