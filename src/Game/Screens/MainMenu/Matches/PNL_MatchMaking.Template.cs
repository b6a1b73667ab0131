using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

// The popup looks like a small theatre. The shadows of possible opponents pass behind its paper screen.
public sealed partial class PNL_MatchMaking
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_MatchMaking>(Hub_UIPanelIds.MatchMakingPopup, static panel =>
        {
            var theatre = panel.AddPopupArea(new(720, 600));
            var wall = theatre.AddPlanks(Palette.Teal);
            wall.Area.Fill(0, 0, 0, 30);
            var paper = theatre.AddCustomPainting(static (canvas, area) =>
            {
                using var window = Skia.RoundRect(area, 8);
                canvas.Stroke(window, Skia.Ink, 12);
                canvas.Fill(window, Skia.Hex("#FFE9A0"), Skia.Hex("#F2A64A"));
                canvas.DrawGlow(area.MidX + 40, area.MidY, area.Width * 0.42f, Skia.Hex("#FFFBE0"), 0.9f);
                for (var i = 1; i < 6; i++)
                {
                    using var slat = Skia.Line(new(area.Left + area.Width * i / 6, area.Top),
                        new(area.Left + area.Width * i / 6, area.Bottom));
                    canvas.Stroke(slat, Skia.Hex("#C98A3A").WithOpacity(0.4f), 5);
                }
                canvas.DrawInnerShadow(window, 22, 0.4f);
            }, 12, "Paper");
            paper.Area.Fill(50, 236, 50, 76);
            // Only the shadows are clipped, not the frame around the paper.
            var stage = paper.Object.AddArea("Stage");
            stage.Fill();
            stage.Object.Add<ClipRect>();
            stage.Object.Add<PassingShadows>();
            theatre.AddCharacter("seeker").Area.Place(new(0, 0), new(-60, 210), new(330, 350));
            var roof = theatre.AddRoof(Palette.Teal);
            roof.Area.FillPart(new(0, 1), Vector2.One, -34, -58, -34, -34);
            panel.timeTakenLoc = theatre.AddLabel(LocIDs.Matchmaking_Searching, TextStyle.Title with { Size = 46 });
            panel.timeTakenLoc.Area.FillPart(Vector2.Zero, new(1, 0), 40, 152, 40, -228);
            panel.searchScopeText = theatre.AddLabel(0, TextStyle.Caption);
            panel.searchScopeText.Area.FillPart(Vector2.Zero, new(1, 0), 40, 66, 40, -152);
            panel.quitButton = theatre.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.UI_CancelMatchmaking)
                .WithShortcut(Key.Escape);
            panel.quitButton.Area.Place(new(0.5f, 0), new(0, 4), new(340, Theme.RowHeight), new(0.5f));
        });
}
