/*
 * Builds the dialogue popup: a frame along the bottom edge of the screen with the text, the
 * speaker's portrait and name, and a pulsing button. Later children are drawn over earlier ones,
 * so the order of the calls matters.
 */
using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Alerts;

public sealed partial class PNL_DialoguePopup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup, static panel =>
        {
            // The invisible scrim blocks taps on the screen behind the popup.
            panel.Object.AddScrim().Color = Color.Clear;
            var frameArea = panel.Object.AddArea("Frame");
            frameArea.Pivot = new(0.5f, 0);
            const float frameTopHeight = 310;
            // The area is anchored to the bottom edge and reaches from 24 to 310 units above it,
            // so it is 286 high on every screen, while its width follows the screen.
            frameArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0),
                left: 70, bottom: 24, right: 70, top: -frameTopHeight);
            var frame = frameArea.Object.AddFrame();
            frame.Area.Fill();
            // The text stays empty here, since ShowLine sets it through DialogueText. The left
            // margin of 430 clears the portrait, which is centred at 190 with a width of 460 and
            // so ends at 420.
            var text = frame.Object.AddLabel(textId: 0, TextStyle.PopupText with { Size = 62 }, TextAlignment.Left);
            text.Area.Fill(left: 430, bottom: 30, right: 170, top: 34);
            panel.DialogueText = text;

            // Torvik is the only speaker.
            var portraitBackground = frame.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
                canvas.DrawShadow(disc, size: 22, strength: 0.5f);
                canvas.FillWithGradient(disc, Skia.Hex("#FFE9A0"), Skia.Hex("#F59A4A"));
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFF8D0"),
                    rayCount: 12, strength: 0.6f);
                canvas.DrawRing(area.MidX, area.MidY, area.Width / 2, width: 18);
            }, overhang: 60, name: "Window");
            // The disc is centred 52 above the middle of the frame and, at 360 high, sticks out
            // over its top edge.
            portraitBackground.Area.Place(
                anchor: new(0, 0.5f), position: new(196, 52), size: new(360, 360), pivot: new(0.5f));
            frame.Object.AddCutoutPicture("torvik").Area.Place(
                anchor: Vector2.Zero, position: new(190, 22), size: new(460, 480), pivot: new(0.5f, 0));
            // Added after the portrait, so that the band covers its lower end.
            var speakerName = frame.Object.AddTitleOnBand(LocIDs.Tut_Speaker_Torvik, Palette.Violet);
            speakerName.ParentArea.Place(
                anchor: Vector2.Zero, position: new(192, 50), size: new(330, 88), pivot: new(0.5f));

            var nextButton = frame.Object.AddIconButton("play-button", Tone.Gold);
            nextButton.Area.Place(anchor: new(1, 0), position: new(-44, 40), size: nextButton.Area.SizeDelta);
            nextButton.Object.Add<TweenAnimator>(animator => animator.Tween = new(CommonTweens.Pulse));
            // The tweens find their target by name, so "Frame" must match the name given to the
            // area above.
            panel.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) =
                    (new(CommonTweens.PopIn("Frame")), new(CommonTweens.PopOut("Frame"))));
        });
}
