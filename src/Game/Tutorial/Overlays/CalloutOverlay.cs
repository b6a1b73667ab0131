using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Tweening;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Torvik says what to do, on a slip of paper with a tail that points at it. The script proposes a side. Where he would
/// hide something that the player has to see, he takes another side, makes himself smaller or brings a flatter slip.
/// </summary>
public sealed class CalloutOverlay : SSOverlay
{
    const float Tail = 36;

    /// <summary>The distance to the upper and the lower edge of the screen, at least.</summary>
    const float Edge = 12;

    /// <summary>The distance from the tail to the end of its edge, at least.</summary>
    const float Corner = 60;

    /// <summary>The part of the subject's side that the tail may point at.</summary>
    const float Aim = 0.8f;

    /// <summary>
    /// How bad it is to hide something. What the tutorial points at counts more than the rest, and the rest counts less
    /// while it is dark. Something that is cut in two looks bad however little of it is hidden.
    /// </summary>
    const float WorthOfSubject = 8, WorthInTheDark = 0.05f, WorthOfCut = 0.25f;

    /// <summary>
    /// The cost of another side than the proposed one, of sliding all the way, and of each smaller size.
    /// </summary>
    const float Turned = 0.1f, Slid = 0.1f, Lessened = 0.14f;

    /// <summary>The largest first.</summary>
    static readonly Bearing[] Bearings =
        [new(new(880, 240), 420), new(new(764, 236), 290), new(new(1080, 136), 152, HasName: false)];

    Slip? slip;

    /// <summary>The screen and the place of its subject for which it was chosen.</summary>
    Vector2 screen;
    Rect seen;

    Painting torvik = null!;
    UILocLabelBase speaker = null!;

    /// <summary>Stands where a tap anywhere leads on, and nothing else has to be done.</summary>
    SceneObject next = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    /// <summary>All that lies over the screen.</summary>
    internal IEnumerable<RectTransform> Parts =>
        ((RectTransform[])[displayBox, torvik.Area, speaker.Background]).Where(static part => part.Object.IsActive);

    public static Template Template { get; } = new("Callout",
        root => root.Add<CalloutOverlay>(static overlay => overlay.Furnish()));

    public void SetText(LocID _text) => displayText.Set(_text);

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        base.Init(_source, _inverseFades);
        next.SetActive(continueSource is TapContinueSource);
        Take(Bearings[0]);
    }

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        slip = null;
        World.Audio.Play("FTUE_Attention_1");
    }

    /// <summary>Only the paper moves: its tail stays where it points.</summary>
    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var subject = Followed.IsAlive() ? Followed.GetSubjectSS() : new Rect(_positionSS, _positionSS);
        if (Followed.IsAlive() && !IsWellPlaced(subject))
        {
            (slip, screen, seen) = (Choose(subject), World.Screen.Size, subject);
            Take(slip.Value.Bearing);
        }
        var chosen = slip ?? new(orientation, Bearings[0], 0);
        var paper = Lay(chosen, subject);
        var tip = Tip(subject, chosen.Points, paper);
        displayBox.AnchoredPosition = (paper.Center - _positionSS) / Scale;
        speaker.Background.AnchoredPosition = chosen.Bearing.NameBeside(TailOn(paper, chosen, subject)).Min;
        foreach (var (side, arrow) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform)>)[(Left, leftArrow),
            (Right, rightArrow), (Up, upArrow), (Down, downArrow)])
        {
            arrow.Object.SetActive(side == chosen.Points
                && paper.Intersect(new(tip - Vector2.One, tip + Vector2.One)) is var covered
                && Sights.Surface(covered) == 0);
            // Where the edge of the screen holds the paper back, it comes nearer than it would.
            var away = Away(side);
            var distance = Vector2.Dot(paper.Center - tip, away) - MathF.Abs(Vector2.Dot(paper.Size / 2, away));
            var gap = Math.Clamp(MathF.Round(distance / Scale), 1, Tail);
            arrow.SizeDelta = new(64, gap);
            arrow.AnchoredPosition = (tip - _positionSS) / Scale + away * gap / 2;
        }
    }

    /// <summary>A thing that grows or comes nearer may go under the paper.</summary>
    bool IsWellPlaced(Rect subject) => slip is { } chosen && screen == World.Screen.Size
        && (subject == seen || Cover(chosen, subject).All(part => Sights.Surface(part.Intersect(subject)) == 0));

    /// <summary>The slip that hides least.</summary>
    Slip Choose(Rect subject)
    {
        var (sights, lit) = (Sights.Find(this), Sights.FindLit(this).Append(subject).ToList());
        var worth = World.FindAll<HighlightOverlay>().Any() ? WorthInTheDark : 1;
        return Slips().MinBy(Cost);

        float Cost(Slip slip)
        {
            var parts = Cover(slip, subject).ToArray();
            return worth * sights.Sum(sight => Hidden(sight, parts))
                + WorthOfSubject * lit.Sum(sight => Hidden(sight, parts))
                + (slip.Points == orientation ? 0 : Turned) + Slid * MathF.Abs(slip.Slide)
                + Lessened * Array.IndexOf(Bearings, slip.Bearing);
        }

        static float Hidden(Rect sight, Rect[] parts)
        {
            var share = parts.Max(part => Sights.Surface(sight.Intersect(part))) / MathF.Max(1, Sights.Surface(sight));
            return share == 0 ? 0 : WorthOfCut + (1 - WorthOfCut) * share;
        }
    }

    IEnumerable<Slip> Slips() =>
        from bearing in Bearings
        from side in orientation == None ? [None] : (UIOverlayOrientation[])[orientation, Left, Right, Up, Down]
        from slide in Enumerable.Range(-20, 41)
        select new Slip(side, bearing, slide / 20f);

    /// <summary>What all of him would cover.</summary>
    IEnumerable<Rect> Cover(Slip slip, Rect subject)
    {
        var paper = Lay(slip, subject);
        return slip.Bearing.HasName
            ? [paper, On(slip.Bearing.Master), On(slip.Bearing.NameBeside(TailOn(paper, slip, subject)))]
            : [paper, On(slip.Bearing.Master)];

        Rect On(Rect part) => new(paper.Min + part.Min * Scale, paper.Min + part.Max * Scale);
    }

    /// <summary>How far along the upper edge the tail grows out of it.</summary>
    float? TailOn(Rect paper, Slip slip, Rect subject) =>
        slip.Points == Up ? (Tip(subject, Up, paper).X - paper.Min.X) / Scale : null;

    /// <summary>The paper on the screen, beside its subject.</summary>
    Rect Lay(Slip slip, Rect subject)
    {
        var (away, size) = (Away(slip.Points), slip.Bearing.Paper * Scale);
        // Along its side, the paper goes as far as the tail can reach.
        var along = new Vector2(away.Y, away.X)
            * (subject.Size * Aim / 2 + size / 2 - new Vector2(Corner * Scale)) * slip.Slide;
        var middle = subject.Center + away * (subject.Size / 2 + size / 2 + new Vector2(Tail * Scale)) + along;
        var (low, high) = (slip.Bearing.Whole.Min, slip.Bearing.Whole.Max - slip.Bearing.Paper);
        var margin = new Vector2(displayBoxScreenSidePadding, Edge);
        middle = Vector2.Max(size / 2 + (margin - low) * Scale,
            Vector2.Min(World.Screen.Size - size / 2 - (margin + high) * Scale, middle));
        return new(middle - size / 2, middle + size / 2);
    }

    /// <summary>The point of the subject's side that is nearest to the middle of the paper.</summary>
    static Vector2 Tip(Rect subject, UIOverlayOrientation points, Rect paper)
    {
        var (away, reach) = (Away(points), subject.Size / 2 * Aim);
        var nearest = Vector2.Clamp(paper.Center, subject.Center - reach, subject.Center + reach);
        return points is Left or Right ? new(subject.Center.X + away.X * subject.Size.X / 2, nearest.Y)
            : new(points == None ? subject.Center.X : nearest.X, subject.Center.Y + away.Y * subject.Size.Y / 2);
    }

    /// <summary>The direction from the subject to the paper that points at it.</summary>
    static Vector2 Away(UIOverlayOrientation points) => points switch
    {
        Left => Vector2.UnitX,
        Right => -Vector2.UnitX,
        Up => -Vector2.UnitY,
        Down => Vector2.UnitY,
        _ => Vector2.Zero,
    };

    void Take(Bearing bearing)
    {
        displayBox.SizeDelta = bearing.Paper;
        foreach (var (area, place) in (ReadOnlySpan<(RectTransform, Rect)>)[(torvik.Area, bearing.Master),
            (speaker.Background, bearing.NameBeside(null))])
            area.At(Vector2.Zero, place.Min, place.Size, Vector2.Zero);
        speaker.Background.Object.SetActive(bearing.HasName);
        // The ends of the ribbon hang into the paper.
        displayText.Area.Fill(bearing.Master.Max.X + 22, 8, continueSource is TapContinueSource ? 50 : 24,
            bearing.HasName ? 30 : 8);
    }

    void Furnish()
    {
        rectTransform.SizeDelta = Vector2.Zero;
        displayBox = Object.AddArea("Box");
        displayBox.At(new(0.5f), default, default, new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow, upArrow, downArrow) = (AddTail(90), AddTail(-90), AddTail(0), AddTail(180));
        torvik = displayBox.Object.AddCharacter("torvik", rim: 10);
        speaker = displayBox.Object.AddTitleBand(LocIDs.Tut_Speaker_Torvik, Palette.Green, 38);
        displayText = displayBox.Object.AddLabel(0, TextStyle.PopupText with { Size = 46 },
            Engine.Text.TextAlignment.Left);
        // It moves by its size, so the corner makes it small.
        var corner = displayBox.Object.AddArea("Next").At(new(1, 0), new(-14, 20), Vector2.Zero, new(0.5f));
        corner.Object.LocalScale = new(0.66f);
        var sign = corner.Object.AddIconButton("play-button", Tone.Gold);
        sign.Area.At(new(0.5f), default, sign.Area.SizeDelta, new(0.5f));
        sign.Object.Add<TweenAnimator>(static animator => animator.Tween = new(CommonTweens.Pulse));
        next = corner.Object;

        // It grows out of the edge of the paper, so that both are one.
        RectTransform AddTail(float turn)
        {
            var tail = Object.AddDrawing(static (canvas, area) =>
            {
                canvas.ClipRect(new(area.Left - 24, area.Top - 24, area.Right + 24, area.Bottom + 4));
                using var shape = Skia.Polygon(Skia.Point(area.Left, area.Bottom + 14), Skia.Point(area.MidX, area.Top),
                    Skia.Point(area.Right, area.Bottom + 14));
                canvas.Stroke(shape, Skia.Ink, 12);
                canvas.Fill(shape, Skia.Cream);
            }, 24, "Tail");
            tail.Area.At(new(0.5f), default, new(64, Tail), new(0.5f));
            tail.Object.LocalAngles = new(0, 0, turn);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }

    /// <summary>A way to place the paper.</summary>
    /// <param name="Points">The side that the tail points to.</param>
    /// <param name="Slide">How far the paper is moved along the subject's side, from -1 to 1.</param>
    readonly record struct Slip(UIOverlayOrientation Points, Bearing Bearing, float Slide);

    /// <summary>
    /// The sizes of the paper and of Torvik. All places are measured from the paper's lower left corner.
    /// </summary>
    /// <param name="HasName">Whether a ribbon with his name stands on the paper.</param>
    sealed record Bearing(Vector2 Paper, float Height, bool HasName = true)
    {
        const float NameWidth = 210, NameHeight = 56;

        /// <summary>The taller he is, the further he stands beside the paper.</summary>
        public Rect Master { get; } = new(-0.3f * (Height - Paper.Y), 8, 0.84f * Height, Height);

        public Rect Whole => new(Vector2.Min(Vector2.Zero, Master.Min),
            new Vector2(Paper.X, MathF.Max(Height, HasName ? Paper.Y + NameHeight : 0)));

        /// <summary>The name stands next to him on the upper edge, or behind the tail if that grows there.</summary>
        public Rect NameBeside(float? tail)
        {
            const float room = 76;
            var left = Master.Max.X + 30;
            var isInTheWay = tail > left - room && tail < left + NameWidth + room;
            return new(isInTheWay ? tail!.Value + room : left, Paper.Y - 2, NameWidth, NameHeight);
        }
    }
}
