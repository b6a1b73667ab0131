using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Alerts;

public sealed partial class PNL_DialoguePopup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup, static panel =>
        {
            // Blocks taps on the screen behind the popup, but does not darken it.
            panel.Object.AddScrim().Color = Color.Clear;
            var frameArea = panel.Object.AddArea("Frame");
            // When the popup opens, the frame grows from its lower edge.
            frameArea.Pivot = new(0.5f, 0);
            frameArea.FillPart(Vector2.Zero, new(1, 0), 70, 24, 70, -310);
            var frame = frameArea.Object.AddFrame();
            frame.Area.Fill();
            var text = frame.Object.AddLabel(0, TextStyle.PopupText with { Size = 62 }, TextAlignment.Left);
            text.Area.Fill(430, 30, 170, 34);
            panel.DialogueText = text;

            // Torvik leads the player through the tutorial, so the picture and the name are always his.
            var portraitBackground = frame.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
                canvas.DrawShadow(disc, 22, 0.5f);
                canvas.Fill(disc, Skia.Hex("#FFE9A0"), Skia.Hex("#F59A4A"));
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFF8D0"), 12, 0.6f);
                canvas.DrawRing(area.MidX, area.MidY, area.Width / 2, 18);
            }, 60, "Window");
            portraitBackground.Area.Place(new(0, 0.5f), new(196, 52), new(360, 360), new(0.5f));
            frame.Object.AddCharacter("torvik").Area.Place(Vector2.Zero, new(190, 22), new(460, 480), new(0.5f, 0));
            var speakerName = frame.Object.AddTitleBand(LocIDs.Tut_Speaker_Torvik, Palette.Violet);
            speakerName.Background.Place(Vector2.Zero, new(192, 50), new(330, 88), new(0.5f));

            var nextButton = frame.Object.AddIconButton("play-button", Tone.Gold);
            nextButton.Area.Place(new(1, 0), new(-44, 40), nextButton.Area.SizeDelta);
            nextButton.Object.Add<TweenAnimator>(animator => animator.Tween = new(CommonTweens.Pulse));
            panel.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) =
                    (new(CommonTweens.PopIn("Frame")), new(CommonTweens.PopOut("Frame"))));
        });
}
