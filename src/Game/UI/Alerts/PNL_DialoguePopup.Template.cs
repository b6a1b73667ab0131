using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Alerts;

public sealed partial class PNL_DialoguePopup
{
    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup, static panel =>
        {
            // The background stays bright, because the dialogue may refer to something in it. It does not react to
            // taps.
            panel.Object.AddScrim().Color = Color.Clear;
            // The window grows from the edge of the screen.
            var stand = panel.Object.AddArea("Frame");
            stand.Pivot = new(0.5f, 0);
            stand.Between(Vector2.Zero, new(1, 0), 70, 24, 70, -310);
            var sheet = stand.Object.AddFrame();
            sheet.Area.Fill();
            var line = sheet.Object.AddLabel(0, TypeStyle.Story with { Size = 62 }, TextAlignment.Left);
            line.Area.Fill(430, 30, 170, 34);
            panel.DialogueText = line;

            // The picture and the name are always Torvik's. Other speakers introduce themselves in their text.
            var window = sheet.Object.AddDrawing(static (canvas, area) =>
            {
                using var disc = Craft.Circle(area.MidX, area.MidY, area.Width / 2);
                canvas.Cast(disc, 22, 0.5f);
                canvas.Fill(disc, Craft.Of("#FFE9A0"), Craft.Of("#F59A4A"));
                canvas.Rays(area.MidX, area.MidY, area.Width / 2, Craft.Of("#FFF8D0"), 12, 0.6f);
                canvas.Ring(area.MidX, area.MidY, area.Width / 2, 18);
            }, 60, "Window");
            window.Area.At(new(0, 0.5f), new(196, 52), new(360, 360), new(0.5f));
            sheet.Object.AddPuppet("torvik").Area.At(Vector2.Zero, new(190, 22), new(460, 480), new(0.5f, 0));
            var name = sheet.Object.AddBand(LocIDs.Tut_Speaker_Torvik, Dyes.Violet);
            name.Sign.At(Vector2.Zero, new(192, 50), new(330, 88), new(0.5f));

            var next = sheet.Object.AddIconButton("play-button", Tone.Gold);
            next.Area.At(new(1, 0), new(-44, 40), next.Area.SizeDelta);
            next.Object.Add<TweenAnimator>(animator => animator.Tween = new(Motions.Nudge));
            panel.Object.Add<UIPanelTweenAnimator>(animator =>
                (animator.OnOpen, animator.OnClose) = (new(Motions.PopIn("Frame")), new(Motions.PopOut("Frame"))));
        });
}
