/*
 * Builds the popup for an incoming challenge and fills the fields that the other half of the class
 * works with. Four groups lie on top of each other in the same area: the question with its
 * buttons, and one message each for accepting, declining and cancelling. The scroll, banner,
 * picture and title are outside the groups and stay visible when ShowMessage fades from one group
 * to another.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

public sealed partial class PNL_ChallengeIncoming
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ChallengeIncoming>(Hub_UIPanelIds.Matchmaking_ChallengeIncoming, static panel =>
        {
            var popup = panel.AddContentRoot(new(620, 760));
            popup.AddPaperScrollWithHorizontalRods(Palette.Wine).Area.Fill();
            popup.AddCustomPainting(static (canvas, area) =>
            {
                using var cloth = Skia.RoundRect(area, 8);
                canvas.FillWithGradient(cloth, Skia.Hex("#FF9A4A"), Skia.Hex("#D8343E"));
                canvas.Save();
                // Keeps the rays inside the rounded cloth, since they are as long as the area is
                // high and start near its top. Restore lifts the clip again.
                canvas.ClipPath(cloth, antialias: true);
                canvas.DrawRays(area.MidX, area.Top + 210, area.Height, Skia.Hex("#FFE08A"),
                    rayCount: 16, strength: 0.45f);
                canvas.Restore();
            }, overhang: 0, "Banner").Area.Fill(34, 52, 34, 52);
            panel.placeholderPicture = popup.AddCutoutPicture("rival").Object;
            panel.challengerPicture = popup.AddKorvu();
            // Both figures get the same place because InitialiseForSession shows just one of them.
            // Their feet are 368 units below the popup's top and they are 420 high, so they rise
            // 52 above its edge.
            foreach (var figure in (ReadOnlySpan<SceneObject>)
                [panel.placeholderPicture, panel.challengerPicture.Object])
                RectTransform.Of(figure).Place(new(0.5f, 1), new(0, -368), new(560, 420), new(0.5f, 0));
            var title = popup.AddTitleOnBand(LocIDs.Matchmaking_ChallengeIncoming, Palette.Wine, textSize: 58);
            // The band runs from 340 to 436 units below the top and sticks out 16 on each side, so
            // it covers the feet of the figure.
            title.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, -16, -436, -16, 340);

            panel.ChallengedGroup = AddGroup(popup);
            var challengedGroup = panel.ChallengedGroup.Object;
            panel.nameLabel = challengedGroup.AddText("", TextStyle.Title);
            // Spans 214 to 300 units above the bottom edge, just over the deck button, which ends
            // at 196.
            panel.nameLabel.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 50, 214, 50, -300);
            panel.selectDeckButton =
                challengedGroup.AddButton(LocIDs.Matchmaking_SelectDeck, Tone.Blue, panel.UI_SelectDeckButtonPressed);
            panel.selectDeckButton.Area.Place(new(0.5f, 0), new(0, 104), new(470, 92), new(0.5f, 0));
            var buttons = challengedGroup.AddButtonRow();
            // Escape declines and Enter accepts, through the same methods as a click.
            panel.declineButton = buttons.AddButton(LocIDs.Social_Decline, Tone.Plum, panel.UI_DeclineChallenge)
                .WithShortcut(Key.Escape);
            panel.acceptButton = buttons.AddButton(LocIDs.Social_Accept, Tone.Green, panel.UI_AcceptChallenge)
                .WithShortcut(Key.Enter);
            (panel.AcceptedGroup, _) = AddMessageGroup(LocIDs.Matchmaking_Starting);
            (panel.DeclinedGroup, _) = AddMessageGroup(LocIDs.Matchmaking_AfterDeclining);
            (panel.ChallengeCancelledGroup, panel.cancelledLabel) =
                AddMessageGroup(LocIDs.Matchmaking_OtherUserCancelled);

            (CanvasGroup, UILocLabelTextMesh) AddMessageGroup(LocID text)
            {
                // A local function, so that each message group lands in this popup. The label is
                // returned too, as the cancelled message needs its name filled in later.
                var group = AddGroup(popup);
                var label = group.Object.AddLabel(text, TextStyle.Title with { Size = 46 });
                label.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 60, 70, 60, -310);
                return (group, label);
            }
        });

    static CanvasGroup AddGroup(SceneObject popup)
    {
        var area = popup.AddArea("Group");
        area.Fill();
        return area.Object.Add<CanvasGroup>();
    }
}
