using Korvu.Engine.Canvases;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Tweening;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>Torvik says what to do, on a slip of paper that points at it.</summary>
public sealed class CalloutOverlay : SSOverlay
{
    /// <summary>It rather becomes so much narrower than to cover what it speaks of.</summary>
    const float MostNarrowing = 150;

    const float Tail = 46, LeftOfText = 226;

    static readonly Vector2 Paper = new(780, 226);

    /// <summary>What it speaks of, around its marker. The paper keeps beside it.</summary>
    Rect subject;

    /// <summary>Stands where a tap anywhere leads on, and nothing else has to be done.</summary>
    SceneObject next = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    public static Template Template { get; } = new("Callout", root => root.Add<CalloutOverlay>(static overlay => overlay.Furnish()));

    public void SetText(LocID _text) => displayText.Set(_text);

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        base.Init(_source, _inverseFades);
        var isRead = continueSource is TapContinueSource;
        next.SetActive(isRead);
        displayText.Area.Fill(LeftOfText, 20, isRead ? 50 : 28, 22);
    }

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        subject = default;
        World.Audio.Play("FTUE_Attention_1");
        ShowTail();
    }

    public override void ReplicateRect(Rect _rect) => subject = _rect;

    public override Vector2 CalculateOrientationAdjustment(UIOverlayOrientation _orientation) => base.CalculateOrientationAdjustment(_orientation) + Scale * _orientation switch
    {
        UIOverlayOrientation.Left => new(subject.Max.X, subject.Center.Y),
        UIOverlayOrientation.Right => new(subject.Min.X, subject.Center.Y),
        UIOverlayOrientation.Up => new(subject.Center.X, subject.Min.Y),
        UIOverlayOrientation.Down => new(subject.Center.X, subject.Max.Y),
        _ => subject.Center,
    };

    /// <summary>Only the paper moves: its tail stays where it points, until the paper lies over it.</summary>
    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var (half, screen) = ((Paper / 2 + new Vector2(displayBoxScreenSidePadding)) * Scale, World.Screen.Size);
        var shift = new Vector2(Shift(_positionSS.X, half.X, screen.X), Shift(_positionSS.Y, half.Y, screen.Y)) / Scale;
        var narrowing = orientation is UIOverlayOrientation.Left or UIOverlayOrientation.Right ? MathF.Min(MathF.Abs(shift.X), MostNarrowing) : 0;
        displayBox.SizeDelta = Paper with { X = Paper.X - narrowing };
        displayBox.AnchoredPosition = shift with { X = shift.X - MathF.Sign(shift.X) * narrowing / 2 };
        ShowTail();

        static float Shift(float at, float half, float end) => at + half > end ? end - (at + half) : at - half < 0 ? half - at : 0;
    }

    void ShowTail()
    {
        var (shift, spare) = (displayBox.AnchoredPosition, (Paper.X - displayBox.SizeDelta.X) / 2);
        foreach (var (side, arrow, covered) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform, float)>)[(UIOverlayOrientation.Left, leftArrow, -shift.X - spare),
            (UIOverlayOrientation.Right, rightArrow, shift.X - spare), (UIOverlayOrientation.Up, upArrow, shift.Y), (UIOverlayOrientation.Down, downArrow, -shift.Y)])
            arrow.Object.SetActive(side == orientation && covered < Tail / 2);
    }

    void Furnish()
    {
        rectTransform.SizeDelta = Paper + new Vector2(2 * Tail);
        displayBox = Object.AddArea("Box");
        displayBox.At(new(0.5f), default, Paper, new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow) = (AddTail(new(0, 0.5f), 90), AddTail(new(1, 0.5f), -90));
        (upArrow, downArrow) = (AddTail(new(0.5f, 1), 0), AddTail(new(0.5f, 0), 180));
        displayBox.Object.AddPuppet("torvik", rim: 6).Area.At(Vector2.Zero, new(104, 10), new(224, 256), new(0.5f, 0));
        displayText = displayBox.Object.AddLabel(0, TypeStyle.Story with { Size = 46 }, Engine.Text.TextAlignment.Left);
        // It moves by its size, so the corner makes it small.
        var corner = displayBox.Object.AddArea("Next").At(new(1, 0), new(-14, 20), Vector2.Zero, new(0.5f));
        corner.Object.LocalScale = new(0.66f);
        var sign = corner.Object.AddIconButton("play-button", Tone.Gold);
        sign.Area.At(new(0.5f), default, sign.Area.SizeDelta, new(0.5f));
        sign.Object.Add<TweenAnimator>(static animator => animator.Tween = new(Motions.Nudge));
        next = corner.Object;

        // It grows out of the edge of the paper, so that both are one.
        RectTransform AddTail(Vector2 side, float turn)
        {
            var tail = Object.AddDrawing(static (canvas, area) =>
            {
                canvas.ClipRect(new(area.Left - 24, area.Top - 24, area.Right + 24, area.Bottom + 4));
                using var shape = Craft.Polygon(Craft.At(area.Left, area.Bottom + 14), Craft.At(area.MidX, area.Top), Craft.At(area.Right, area.Bottom + 14));
                canvas.Stroke(shape, Craft.Ink, 12);
                canvas.Fill(shape, Craft.Cream);
            }, 24, "Tail");
            var middle = (side - new Vector2(0.5f)) * (Paper + new Vector2(Tail));
            tail.Area.At(new(0.5f), middle, new(64, Tail), new(0.5f));
            tail.Object.LocalAngles = new(0, 0, turn);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }
}
