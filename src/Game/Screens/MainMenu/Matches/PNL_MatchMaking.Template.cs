/*
 * Builds the matchmaking popup as a small theatre: planks, a lit paper screen on which silhouettes
 * pass, a roof, two labels and a cancel button. The builder stores both labels and the button in
 * the panel's fields, and the methods of the partial class later change their text and visibility.
 * Nothing here depends on a session.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

// The popup looks like a shadow theatre.
public sealed partial class PNL_MatchMaking
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_MatchMaking>(Hub_UIPanelIds.MatchMakingPopup, static panel =>
        {
            var theatre = panel.AddContentRoot(new(720, 600));
            var wall = theatre.AddPlanks(Palette.Teal);
            wall.Area.Fill(top: 30);
            var paperScreen = theatre.AddCustomPainting(static (canvas, area) =>
            {
                using var outline = Skia.RoundRect(area, 8);
                canvas.Stroke(outline, Skia.Ink, 12);
                // The fill comes after the stroke and so covers the part of the outline that lies
                // inside the shape.
                canvas.FillWithGradient(outline, Skia.Hex("#FFE9A0"), Skia.Hex("#F2A64A"));
                canvas.DrawGlow(area.MidX + 40, area.MidY, radius: area.Width * 0.42f, Skia.Hex("#FFFBE0"),
                    strength: 0.9f);
                // The slats cut the width into six equal parts and leave the edges free: at a
                // width of 600 they stand at 100, 200, 300, 400 and 500.
                for (var i = 1; i < 6; i++)
                {
                    using var slat = Skia.Line(new(area.Left + area.Width * i / 6, area.Top),
                        new(area.Left + area.Width * i / 6, area.Bottom));
                    canvas.Stroke(slat, Skia.Hex("#C98A3A").WithOpacity(0.4f), 5);
                }
                canvas.DrawInnerShadow(outline, width: 22, strength: 0.4f);
            }, overhang: 12, "Paper");
            paperScreen.Area.Fill(left: 50, bottom: 236, right: 50, top: 76);
            var shadowArea = paperScreen.Object.AddArea("Stage");
            shadowArea.Fill();
            // The walking figures start and end outside the paper, so without the clip they would
            // show beside it.
            shadowArea.Object.Add<ClipRect>();
            shadowArea.Object.Add<PassingShadows>();
            theatre.AddCutoutPicture("seeker").Area.Place(new(0, 0), new(-60, 210), new(330, 350));
            var roof = theatre.AddRoof(Palette.Teal);
            roof.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -34, bottom: -58, right: -34, top: -34);
            panel.timeTakenLoc = theatre.AddLabel(LocIDs.Matchmaking_Searching, TextStyle.Title with { Size = 46 });
            // Both vertical anchors lie on the bottom edge, so the negative top margin reaches
            // upwards: the label spans 152 to 228 above that edge.
            panel.timeTakenLoc.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 40,
                bottom: 152, right: 40, top: -228);
            panel.possibleOpponentsText = theatre.AddLabel(textId: 0, TextStyle.Caption);
            panel.possibleOpponentsText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 40,
                bottom: 66, right: 40, top: -152);
            panel.quitButton = theatre.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.UI_CancelMatchmaking)
                .WithShortcut(Key.Escape);
            panel.quitButton.Area.Place(new(0.5f, 0), new(0, 4), new(340, Theme.ButtonHeight), pivot: new(0.5f));
        });
}
