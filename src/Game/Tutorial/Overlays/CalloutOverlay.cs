using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Tweening;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A speech bubble in which Torvik explains an object, the subject. The tail of the bubble points at the subject. The
/// script proposes a side. If the bubble would hide important things there, it uses another side or a smaller size.
/// </summary>
public sealed class CalloutOverlay : SSOverlay
{
    const float TailLength = 36;

    /// <summary>The minimum distance to the upper and lower edge of the screen.</summary>
    const float ScreenMargin = 12;

    /// <summary>The minimum distance between the tail and the corners of the paper.</summary>
    const float TailInset = 60;

    /// <summary>The part of the subject's side that the tail may point at.</summary>
    const float TailRange = 0.8f;

    /// <summary>The cost of hiding an object that the tutorial points at. For other objects it is 1.</summary>
    const float SubjectCost = 8;

    /// <summary>The cost of hiding other objects while the screen is dark around a highlight.</summary>
    const float DarkCost = 0.05f;

    /// <summary>The part of the cost that does not depend on how much of an object is hidden.</summary>
    const float PartlyHiddenCost = 0.25f;

    /// <summary>
    /// The costs of using another side than the script proposes, of moving along it, and of a smaller size.
    /// </summary>
    const float OtherSideCost = 0.1f, SlideCost = 0.1f, SmallerSizeCost = 0.14f;

    /// <summary>The largest size is first.</summary>
    static readonly BubbleSize[] Sizes =
        [new(new(880, 240), 420), new(new(764, 236), 290), new(new(1080, 136), 152, HasName: false)];

    Placement? placement;

    /// <summary>The size of the screen and the area of the subject when the placement was chosen.</summary>
    Vector2 screenSizeAtPlacement;
    Rect subjectAtPlacement;

    Painting torvik = null!;
    UILocLabelBase speakerName = null!;

    /// <summary>Shown if a tap anywhere continues the tutorial.</summary>
    SceneObject nextIcon = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    /// <summary>The visible parts of the bubble.</summary>
    internal IEnumerable<RectTransform> Parts =>
        ((RectTransform[])[displayBox, torvik.Area, speakerName.Background]).Where(static part => part.Object.IsActive);

    public static Template Template { get; } = new("Callout",
        root => root.Add<CalloutOverlay>(static overlay => overlay.Build()));

    public void SetText(LocID _text) => displayText.Set(_text);

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        base.Init(_source, _inverseFades);
        nextIcon.SetActive(continueSource is TapContinueSource);
        ApplySize(Sizes[0]);
    }

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        placement = null;
        World.Audio.Play("FTUE_Attention_1");
    }

    /// <summary>Moves only the paper. The tail keeps pointing at the subject.</summary>
    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var subject = FollowedMarker.IsAlive() ? FollowedMarker.GetSubjectSS() : new Rect(_positionSS, _positionSS);
        if (FollowedMarker.IsAlive() && !IsWellPlaced(subject))
        {
            (placement, screenSizeAtPlacement, subjectAtPlacement) =
                (ChoosePlacement(subject), World.Screen.Size, subject);
            ApplySize(placement.Value.Size);
        }
        var chosen = placement ?? new(orientation, Sizes[0], 0);
        var paper = PaperArea(chosen, subject);
        var tip = TailTip(subject, chosen.TailSide, paper);
        displayBox.AnchoredPosition = (paper.Center - _positionSS) / Scale;
        speakerName.Background.AnchoredPosition = chosen.Size.NameArea(TailPosition(paper, chosen, subject)).Min;
        foreach (var (side, arrow) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform)>)[(Left, leftArrow),
            (Right, rightArrow), (Up, upArrow), (Down, downArrow)])
        {
            arrow.Object.SetActive(side == chosen.TailSide
                && paper.Intersect(new(tip - Vector2.One, tip + Vector2.One)) is var covered
                && ScreenAreas.SizeOf(covered) == 0);
            // At the edge of the screen, the paper is closer to the subject, so the tail is shorter.
            var away = DirectionToPaper(side);
            var distance = Vector2.Dot(paper.Center - tip, away) - MathF.Abs(Vector2.Dot(paper.Size / 2, away));
            var gap = Math.Clamp(MathF.Round(distance / Scale), 1, TailLength);
            arrow.SizeDelta = new(64, gap);
            arrow.AnchoredPosition = (tip - _positionSS) / Scale + away * gap / 2;
        }
    }

    /// <summary>Whether the placement is still good. If the subject moves or grows, the paper may hide it.</summary>
    bool IsWellPlaced(Rect subject) => placement is { } chosen && screenSizeAtPlacement == World.Screen.Size
        && (subject == subjectAtPlacement
            || CoveredAreas(chosen, subject).All(part => ScreenAreas.SizeOf(part.Intersect(subject)) == 0));

    /// <summary>Chooses the placement with the lowest cost.</summary>
    Placement ChoosePlacement(Rect subject)
    {
        var visible = ScreenAreas.FindVisible(this);
        var subjects = ScreenAreas.FindOtherSubjects(this).Append(subject).ToList();
        var cost = World.FindAll<HighlightOverlay>().Any() ? DarkCost : 1;
        return PossiblePlacements().MinBy(Cost);

        float Cost(Placement placement)
        {
            var parts = CoveredAreas(placement, subject).ToArray();
            return cost * visible.Sum(area => HidingCost(area, parts))
                + SubjectCost * subjects.Sum(area => HidingCost(area, parts))
                + (placement.TailSide == orientation ? 0 : OtherSideCost) + SlideCost * MathF.Abs(placement.Slide)
                + SmallerSizeCost * Array.IndexOf(Sizes, placement.Size);
        }

        static float HidingCost(Rect area, Rect[] parts)
        {
            var share = parts.Max(part => ScreenAreas.SizeOf(area.Intersect(part)))
                / MathF.Max(1, ScreenAreas.SizeOf(area));
            return share == 0 ? 0 : PartlyHiddenCost + (1 - PartlyHiddenCost) * share;
        }
    }

    IEnumerable<Placement> PossiblePlacements() =>
        from size in Sizes
        from side in orientation == None ? [None] : (UIOverlayOrientation[])[orientation, Left, Right, Up, Down]
        from slide in Enumerable.Range(-20, 41)
        select new Placement(side, size, slide / 20f);

    /// <summary>The areas of the screen that the bubble would cover.</summary>
    IEnumerable<Rect> CoveredAreas(Placement placement, Rect subject)
    {
        var paper = PaperArea(placement, subject);
        return placement.Size.HasName
            ? [paper, ToScreen(placement.Size.Torvik),
                ToScreen(placement.Size.NameArea(TailPosition(paper, placement, subject)))]
            : [paper, ToScreen(placement.Size.Torvik)];

        Rect ToScreen(Rect part) => new(paper.Min + part.Min * Scale, paper.Min + part.Max * Scale);
    }

    /// <summary>The position of the tail on the upper edge of the paper, or null if it is on another edge.</summary>
    float? TailPosition(Rect paper, Placement placement, Rect subject) =>
        placement.TailSide == Up ? (TailTip(subject, Up, paper).X - paper.Min.X) / Scale : null;

    /// <summary>The area of the paper on the screen.</summary>
    Rect PaperArea(Placement placement, Rect subject)
    {
        var (away, size) = (DirectionToPaper(placement.TailSide), placement.Size.Paper * Scale);
        // The paper can move along the subject's side as far as the tail can still reach it.
        var along = new Vector2(away.Y, away.X)
            * (subject.Size * TailRange / 2 + size / 2 - new Vector2(TailInset * Scale)) * placement.Slide;
        var middle = subject.Center + away * (subject.Size / 2 + size / 2 + new Vector2(TailLength * Scale)) + along;
        var (low, high) = (placement.Size.Bounds.Min, placement.Size.Bounds.Max - placement.Size.Paper);
        var margin = new Vector2(displayBoxScreenSidePadding, ScreenMargin);
        middle = Vector2.Max(size / 2 + (margin - low) * Scale,
            Vector2.Min(World.Screen.Size - size / 2 - (margin + high) * Scale, middle));
        return new(middle - size / 2, middle + size / 2);
    }

    /// <summary>The point of the subject's side that is nearest to the middle of the paper.</summary>
    static Vector2 TailTip(Rect subject, UIOverlayOrientation points, Rect paper)
    {
        var (away, reach) = (DirectionToPaper(points), subject.Size / 2 * TailRange);
        var nearest = Vector2.Clamp(paper.Center, subject.Center - reach, subject.Center + reach);
        return points is Left or Right ? new(subject.Center.X + away.X * subject.Size.X / 2, nearest.Y)
            : new(points == None ? subject.Center.X : nearest.X, subject.Center.Y + away.Y * subject.Size.Y / 2);
    }

    /// <summary>The direction from the subject to the paper.</summary>
    static Vector2 DirectionToPaper(UIOverlayOrientation points) => points switch
    {
        Left => Vector2.UnitX,
        Right => -Vector2.UnitX,
        Up => -Vector2.UnitY,
        Down => Vector2.UnitY,
        _ => Vector2.Zero,
    };

    void ApplySize(BubbleSize size)
    {
        displayBox.SizeDelta = size.Paper;
        foreach (var (area, place) in (ReadOnlySpan<(RectTransform, Rect)>)[(torvik.Area, size.Torvik),
            (speakerName.Background, size.NameArea(null))])
            area.At(Vector2.Zero, place.Min, place.Size, Vector2.Zero);
        speakerName.Background.Object.SetActive(size.HasName);
        // The ends of the name ribbon extend into the paper.
        displayText.Area.Fill(size.Torvik.Max.X + 22, 8, continueSource is TapContinueSource ? 50 : 24,
            size.HasName ? 30 : 8);
    }

    void Build()
    {
        rectTransform.SizeDelta = Vector2.Zero;
        displayBox = Object.AddArea("Box");
        displayBox.At(new(0.5f), default, default, new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow, upArrow, downArrow) = (AddTail(90), AddTail(-90), AddTail(0), AddTail(180));
        torvik = displayBox.Object.AddCharacter("torvik", rim: 10);
        speakerName = displayBox.Object.AddTitleBand(LocIDs.Tut_Speaker_Torvik, Palette.Green, 38);
        displayText = displayBox.Object.AddLabel(0, TextStyle.PopupText with { Size = 46 },
            Engine.Text.TextAlignment.Left);
        // The animation changes the scale of the icon, so its parent makes it small.
        var corner = displayBox.Object.AddArea("Next").At(new(1, 0), new(-14, 20), Vector2.Zero, new(0.5f));
        corner.Object.LocalScale = new(0.66f);
        var sign = corner.Object.AddIconButton("play-button", Tone.Gold);
        sign.Area.At(new(0.5f), default, sign.Area.SizeDelta, new(0.5f));
        sign.Object.Add<TweenAnimator>(static animator => animator.Tween = new(CommonTweens.Pulse));
        nextIcon = corner.Object;

        // The tail has no outline where it touches the paper.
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
            tail.Area.At(new(0.5f), default, new(64, TailLength), new(0.5f));
            tail.Object.LocalAngles = new(0, 0, turn);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }

    /// <summary>A possible position and size of the bubble.</summary>
    /// <param name="TailSide">The side that the tail points to.</param>
    /// <param name="Slide">How far the paper is moved along the subject's side, from -1 to 1.</param>
    readonly record struct Placement(UIOverlayOrientation TailSide, BubbleSize Size, float Slide);

    /// <summary>
    /// The sizes of the paper and of Torvik. Areas are relative to the lower left corner of the paper.
    /// </summary>
    /// <param name="Height">Torvik's height.</param>
    /// <param name="HasName">Whether there is a ribbon with Torvik's name.</param>
    sealed record BubbleSize(Vector2 Paper, float Height, bool HasName = true)
    {
        const float NameWidth = 210, NameHeight = 56;

        /// <summary>The taller Torvik is, the further he extends beyond the left edge.</summary>
        public Rect Torvik { get; } = new(-0.3f * (Height - Paper.Y), 8, 0.84f * Height, Height);

        public Rect Bounds => new(Vector2.Min(Vector2.Zero, Torvik.Min),
            new Vector2(Paper.X, MathF.Max(Height, HasName ? Paper.Y + NameHeight : 0)));

        /// <summary>
        /// The name is beside Torvik on the upper edge. If the tail is in the way, the name is to the right of the
        /// tail.
        /// </summary>
        public Rect NameArea(float? tail)
        {
            const float room = 76;
            var left = Torvik.Max.X + 30;
            var isInTheWay = tail > left - room && tail < left + NameWidth + room;
            return new(isInTheWay ? tail!.Value + room : left, Paper.Y - 2, NameWidth, NameHeight);
        }
    }
}
