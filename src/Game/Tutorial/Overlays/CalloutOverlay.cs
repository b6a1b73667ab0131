using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Tweening;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A speech bubble in which Torvik, the player's teacher, explains one object: the subject. The bubble is a sheet of
/// paper with a tail that points at the subject. The tutorial proposes a side of the subject. If the bubble would hide
/// important things there, it uses another side or a smaller size.
/// </summary>
public sealed class CalloutOverlay : SSOverlay
{
    const float TailLength = 36;

    /// <summary>The minimum distance to the upper and lower edge of the screen.</summary>
    const float ScreenMargin = 12;

    /// <summary>The minimum distance between the tail and the corners of the paper.</summary>
    const float TailInset = 60;

    /// <summary>The tail can point at this fraction of the subject's side, but not at the ends of the side.</summary>
    const float TailRange = 0.8f;

    /// <summary>
    /// The bubble gets the placement with the lowest cost. This is the cost of hiding an object that the tutorial
    /// points at.
    /// </summary>
    const float SubjectCost = 8;

    /// <summary>The cost of hiding any other object. It is lower while a highlight darkens the screen.</summary>
    const float ObjectCost = 1, DarkenedObjectCost = 0.05f;

    /// <summary>The fraction of the cost that counts even if only a corner of an object is hidden.</summary>
    const float PartlyHiddenCost = 0.25f;

    /// <summary>
    /// The costs of using another side than the proposed one, of moving along a side, and of a smaller size.
    /// </summary>
    const float OtherSideCost = 0.1f, SlideCost = 0.1f, SmallerSizeCost = 0.14f;

    /// <summary>The largest size is first.</summary>
    static readonly BubbleSize[] Sizes =
        [new(new(880, 240), 420), new(new(764, 236), 290), new(new(1080, 136), 152, HasName: false)];

    Placement? placement;

    Vector2 screenSizeAtPlacement;
    Rect subjectAtPlacement;

    Painting torvik = null!;
    UILocLabelBase speakerName = null!;

    /// <summary>Shown if a tap anywhere continues the tutorial.</summary>
    SceneObject nextIcon = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    internal IEnumerable<RectTransform> VisibleParts =>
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

    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var subject = FollowedMarker.IsAlive() ? FollowedMarker.GetObjectAreaSS() : new Rect(_positionSS, _positionSS);
        if (FollowedMarker.IsAlive() && !IsWellPlaced(subject))
        {
            (placement, screenSizeAtPlacement, subjectAtPlacement) =
                (ChoosePlacement(subject), World.Screen.Size, subject);
            ApplySize(placement.Value.Size);
        }
        var currentPlacement = placement ?? new(orientation, Sizes[0], 0);
        var paper = PaperArea(currentPlacement, subject);
        var tip = TailTip(subject, currentPlacement.TailDirection, paper);
        displayBox.AnchoredPosition = (paper.Center - _positionSS) / Scale;
        speakerName.Background.AnchoredPosition =
            currentPlacement.Size.NameArea(GetTailX(paper, currentPlacement, subject)).Min;
        foreach (var (side, arrow) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform)>)[(Left, leftArrow),
            (Right, rightArrow), (Up, upArrow), (Down, downArrow)])
        {
            arrow.Object.SetActive(side == currentPlacement.TailDirection
                && paper.Intersect(new(tip - Vector2.One, tip + Vector2.One)) is var overlap
                && ScreenAreas.CountPixels(overlap) == 0);
            // At the edge of the screen, the paper is closer to the subject, so the tail is shorter.
            var toPaper = DirectionToPaper(side);
            var distance = Vector2.Dot(paper.Center - tip, toPaper) - MathF.Abs(Vector2.Dot(paper.Size / 2, toPaper));
            var gap = Math.Clamp(MathF.Round(distance / Scale), 1, TailLength);
            arrow.SizeDelta = new(64, gap);
            arrow.AnchoredPosition = (tip - _positionSS) / Scale + toPaper * gap / 2;
        }
    }

    /// <summary>Whether the placement is still good. If the subject moves or grows, the paper may hide it.</summary>
    bool IsWellPlaced(Rect subject) => placement is { } currentPlacement && screenSizeAtPlacement == World.Screen.Size
        && (subject == subjectAtPlacement
            || CoveredAreas(currentPlacement, subject)
                .All(part => ScreenAreas.CountPixels(part.Intersect(subject)) == 0));

    /// <summary>Chooses the placement with the lowest cost.</summary>
    Placement ChoosePlacement(Rect subject)
    {
        var visible = ScreenAreas.FindContentAreas(this);
        var subjects = ScreenAreas.FindOtherSubjectAreas(this).Append(subject).ToList();
        var objectCost = World.FindAll<HighlightOverlay>().Any() ? DarkenedObjectCost : ObjectCost;
        return PossiblePlacements().MinBy(Cost);

        float Cost(Placement placement)
        {
            var parts = CoveredAreas(placement, subject).ToArray();
            return objectCost * visible.Sum(area => HidingCost(area, parts))
                + SubjectCost * subjects.Sum(area => HidingCost(area, parts))
                + (placement.TailDirection == orientation ? 0 : OtherSideCost) + SlideCost * MathF.Abs(placement.Slide)
                + SmallerSizeCost * Array.IndexOf(Sizes, placement.Size);
        }

        static float HidingCost(Rect area, Rect[] parts)
        {
            var hiddenFraction = parts.Max(part => ScreenAreas.CountPixels(area.Intersect(part)))
                / MathF.Max(1, ScreenAreas.CountPixels(area));
            return hiddenFraction == 0 ? 0 : PartlyHiddenCost + (1 - PartlyHiddenCost) * hiddenFraction;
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
            ? [paper, ToScreen(placement.Size.TorvikArea),
                ToScreen(placement.Size.NameArea(GetTailX(paper, placement, subject)))]
            : [paper, ToScreen(placement.Size.TorvikArea)];

        Rect ToScreen(Rect part) => new(paper.Min + part.Min * Scale, paper.Min + part.Max * Scale);
    }

    /// <summary>
    /// The distance of the tail from the left edge of the paper, or null if the tail is not at the upper edge.
    /// </summary>
    float? GetTailX(Rect paper, Placement placement, Rect subject) =>
        placement.TailDirection == Up ? (TailTip(subject, Up, paper).X - paper.Min.X) / Scale : null;

    /// <summary>The area of the paper on the screen.</summary>
    Rect PaperArea(Placement placement, Rect subject)
    {
        var (toPaper, size) = (DirectionToPaper(placement.TailDirection), placement.Size.Paper * Scale);
        // The paper can move along the subject's side as far as the tail can still reach it.
        var slideOffset = new Vector2(toPaper.Y, toPaper.X)
            * (subject.Size * TailRange / 2 + size / 2 - new Vector2(TailInset * Scale)) * placement.Slide;
        var center = subject.Center + slideOffset
            + toPaper * (subject.Size / 2 + size / 2 + new Vector2(TailLength * Scale));
        var (lowerLeftOverhang, upperRightOverhang) =
            (placement.Size.Bounds.Min, placement.Size.Bounds.Max - placement.Size.Paper);
        var margin = new Vector2(displayBoxScreenSidePadding, ScreenMargin);
        center = Vector2.Max(size / 2 + (margin - lowerLeftOverhang) * Scale,
            Vector2.Min(World.Screen.Size - size / 2 - (margin + upperRightOverhang) * Scale, center));
        return new(center - size / 2, center + size / 2);
    }

    /// <summary>The end of the tail: the point on the subject's side nearest to the paper's centre.</summary>
    static Vector2 TailTip(Rect subject, UIOverlayOrientation tailDirection, Rect paper)
    {
        var (toPaper, reach) = (DirectionToPaper(tailDirection), subject.Size / 2 * TailRange);
        var nearestPoint = Vector2.Clamp(paper.Center, subject.Center - reach, subject.Center + reach);
        return tailDirection is Left or Right ? new(subject.Center.X + toPaper.X * subject.Size.X / 2, nearestPoint.Y)
            : new(tailDirection == None ? subject.Center.X : nearestPoint.X,
                subject.Center.Y + toPaper.Y * subject.Size.Y / 2);
    }

    /// <summary>The direction from the subject to the paper.</summary>
    static Vector2 DirectionToPaper(UIOverlayOrientation tailDirection) => tailDirection switch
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
        foreach (var (area, bounds) in (ReadOnlySpan<(RectTransform, Rect)>)[(torvik.Area, size.TorvikArea),
            (speakerName.Background, size.NameArea(null))])
            area.Place(Vector2.Zero, bounds.Min, bounds.Size, Vector2.Zero);
        speakerName.Background.Object.SetActive(size.HasName);
        // The text starts lower if there is a name ribbon, because the ends of the ribbon hang over the paper.
        displayText.Area.Fill(size.TorvikArea.Max.X + 22, 8, continueSource is TapContinueSource ? 50 : 24,
            size.HasName ? 30 : 8);
    }

    void Build()
    {
        rectTransform.SizeDelta = Vector2.Zero;
        displayBox = Object.AddArea("Box");
        displayBox.Place(new(0.5f), default, default, new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow, upArrow, downArrow) = (AddTail(90), AddTail(-90), AddTail(0), AddTail(180));
        torvik = displayBox.Object.AddCharacter("torvik", rimWidth: 10);
        speakerName = displayBox.Object.AddTitleBand(LocIDs.Tut_Speaker_Torvik, Palette.Green, 38);
        displayText = displayBox.Object.AddLabel(0, TextStyle.PopupText with { Size = 46 },
            Engine.Text.TextAlignment.Left);
        // The animation changes the scale of the icon, so its parent makes it small.
        var corner = displayBox.Object.AddArea("Next").Place(new(1, 0), new(-14, 20), Vector2.Zero, new(0.5f));
        corner.Object.LocalScale = new(0.66f);
        var icon = corner.Object.AddIconButton("play-button", Tone.Gold);
        icon.Area.Place(new(0.5f), default, icon.Area.SizeDelta, new(0.5f));
        icon.Object.Add<TweenAnimator>(static animator => animator.Tween = new(CommonTweens.Pulse));
        nextIcon = corner.Object;

        // The tail has no outline where it touches the paper.
        RectTransform AddTail(float angle)
        {
            var tail = Object.AddCustomPainting(static (canvas, area) =>
            {
                canvas.ClipRect(new(area.Left - 24, area.Top - 24, area.Right + 24, area.Bottom + 4));
                using var shape = Skia.Polygon(Skia.Point(area.Left, area.Bottom + 14), Skia.Point(area.MidX, area.Top),
                    Skia.Point(area.Right, area.Bottom + 14));
                canvas.Stroke(shape, Skia.Ink, 12);
                canvas.Fill(shape, Skia.Cream);
            }, 24, "Tail");
            tail.Area.Place(new(0.5f), default, new(64, TailLength), new(0.5f));
            tail.Object.LocalAngles = new(0, 0, angle);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }

    /// <summary>A possible position and size of the bubble.</summary>
    /// <param name="TailDirection">The direction in which the tail points.</param>
    /// <param name="Slide">How far the paper is moved along the subject's side, from -1 to 1.</param>
    readonly record struct Placement(UIOverlayOrientation TailDirection, BubbleSize Size, float Slide);

    /// <summary>
    /// The sizes of the paper and of Torvik. Areas are relative to the lower left corner of the paper.
    /// </summary>
    /// <param name="HasName">Whether there is a ribbon with Torvik's name.</param>
    sealed record BubbleSize(Vector2 Paper, float TorvikHeight, bool HasName = true)
    {
        const float NameWidth = 210, NameHeight = 56;

        /// <summary>The taller Torvik is, the further he extends beyond the left edge.</summary>
        public Rect TorvikArea { get; } =
            new(-0.3f * (TorvikHeight - Paper.Y), 8, 0.84f * TorvikHeight, TorvikHeight);

        public Rect Bounds => new(Vector2.Min(Vector2.Zero, TorvikArea.Min),
            new Vector2(Paper.X, MathF.Max(TorvikHeight, HasName ? Paper.Y + NameHeight : 0)));

        /// <summary>
        /// The name is beside Torvik on the upper edge. If the tail is in the way, the name is to the right of the
        /// tail.
        /// </summary>
        public Rect NameArea(float? tailX)
        {
            const float minTailDistance = 76;
            var left = TorvikArea.Max.X + 30;
            var isInTheWay = tailX > left - minTailDistance && tailX < left + NameWidth + minTailDistance;
            return new(isInTheWay ? tailX!.Value + minTailDistance : left, Paper.Y - 2, NameWidth, NameHeight);
        }
    }
}
