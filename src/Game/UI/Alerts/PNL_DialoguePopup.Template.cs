using Korvu.Engine.Rendering;
using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.UI.Alerts;

public sealed partial class PNL_DialoguePopup
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup, static panel =>
    {
        // What lies behind stays bright, since the line may speak of it, but a tap belongs to the dialogue.
        panel.Object.AddScrim().Color = Color.Clear;
        var frame = panel.Object.AddFrame();
        // It grows from the edge of the screen.
        frame.Area.Pivot = new(0.5f, 0);
        frame.Area.Between(new(0.14f, 0), new(0.86f, 0), 0, 56, 0, -356);
        var line = frame.Object.AddLabel(0, TypeStyle.Body with { Size = 48 }, TextAlignment.Left);
        line.Area.Fill(70, 40, 140, 44);
        panel.DialogueText = line;

        var next = frame.Object.AddIcon("play-button");
        next.Area.At(new(1, 0), new(-44, 34), new(76, 76));
        next.Object.Add<TweenAnimator>(animator => animator.Tween = new(Motions.Nudge));
        panel.Object.Add<UIPanelTweenAnimator>(animator =>
            (animator.OnOpen, animator.OnClose) = (new(Motions.PopIn("Frame")), new(Motions.PopOut("Frame"))));
    });
}
