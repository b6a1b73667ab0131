/*
 * Places and draws a speech bubble beside its subject. Build creates the parts, SetText,
 * SetOrientation and Init configure them, and AdjustToFitOnScreen positions them for the current
 * subject area. It keeps the stored placement while that still works; otherwise ChoosePlacement
 * scores combinations of tail direction, size and offset by what they would cover. The same
 * geometry helpers serve the scoring and the final layout, so the two agree. Screen areas are in
 * pixels, while BubbleSize and the length constants are unscaled and must be multiplied by Scale.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Tweening;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// A speech bubble in which Torvik, the player's teacher, explains an object on the screen: the subject.
/// </summary>
public sealed class CalloutOverlay : SSOverlay
{
    const float MaxTailLength = 36;
    const float MinTailDistanceFromPaperCorner = 60;
    const float TopAndBottomMargin = 12;

    /// <summary>How much of the subject's side the tail can point to: the middle, but not the ends.</summary>
    const float TailTargetFraction = 0.8f;

    // The bubble gets the placement with the lowest total cost.
    const float CoveredSubjectCost = 8, CoveredObjectCost = 1;
    /// <summary>
    /// Touching an object costs at least 0.25, so changing the side and moving fully off center,
    /// 0.2 together, is cheaper than touching one undarkened object.
    /// </summary>
    const float UnrequestedSideCost = 0.1f, OffCenterCost = 0.1f, SmallerSizeCost = 0.14f;

    // While a highlight darkens the other objects on the screen, covering these objects costs less.
    const float CoveredDarkenedObjectCost = 0.05f;

    /// <summary>
    /// The order matters: the index times SmallerSizeCost gives 0, 0.14 and 0.28, and the first
    /// entry is the default size.
    /// </summary>
    static readonly BubbleSize[] SizesFromLargest =
    [
        new(PaperSize: new(880, 240), TorvikHeight: 420),
        new(PaperSize: new(764, 236), TorvikHeight: 290),
        new(PaperSize: new(1080, 136), TorvikHeight: 152, HasNameRibbon: false),
    ];

    /// <summary>
    /// Null until a placement is chosen for a living marker, and again after SetOrientation, which
    /// forces a new choice.
    /// </summary>
    Placement? placement;

    /// <summary>
    /// The conditions of the last choice, which CanKeepPlacement compares with the present ones.
    /// </summary>
    Vector2 screenSizeAtPlacement;
    Rect subjectAreaAtPlacement;

    ArtworkImage torvik = null!;
    UILocLabelBase speakerNameLabel = null!;
    SceneObject tapToContinueIcon = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    RectTransform NameRibbon => speakerNameLabel.ParentArea;

    /// <summary>
    /// The ribbon drops out in the smallest size, for which ApplySize deactivates it.
    /// </summary>
    internal IEnumerable<RectTransform> VisibleParts =>
        ((RectTransform[])[displayBox, torvik.Area, NameRibbon]).Where(static part => part.Object.IsActive);

    public static Template Template { get; } = new("Callout",
        root => root.Add<CalloutOverlay>(static overlay => overlay.Build()));

    public void SetText(LocID _text) => displayText.Set(_text);

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        base.Init(_source, _inverseFades);
        // The icon and the text's right margin both depend on continueSource, so they are set
        // after the base call.
        tapToContinueIcon.SetActive(continueSource is TapContinueSource);
        ApplySize(SizesFromLargest[0]);
    }

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        // The old placement was scored for the previous orientation.
        placement = null;
        World.Audio.Play("FTUE_Attention_1");
    }

    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        // Without a living marker, the subject is a point of zero size.
        var subjectArea =
            TargetMarker.IsAlive() ? TargetMarker.GetObjectArea()
            : new Rect(_positionSS, _positionSS);
        if (TargetMarker.IsAlive() && !CanKeepPlacement(subjectArea))
        {
            (placement, screenSizeAtPlacement, subjectAreaAtPlacement) =
                (ChoosePlacement(subjectArea), World.Screen.Size, subjectArea);
            ApplySize(placement.Value.Size);
        }
        // A bubble that never had a marker uses the requested side and the largest size, which
        // Init has applied. If the marker has died, the last placement stays in use.
        var currentPlacement = placement ?? new(orientation, SizesFromLargest[0], OffCenter: 0);
        var paperArea = GetPaperArea(currentPlacement, subjectArea);
        var tailTip = GetTailTip(subjectArea, currentPlacement.TailDirection, paperArea);
        // Positions of the parts are relative to _positionSS and unscaled, hence the division.
        displayBox.AnchoredPosition = (paperArea.Center - _positionSS) / Scale;
        NameRibbon.AnchoredPosition = GetNameRibbonAreaOnPaper(currentPlacement, paperArea, subjectArea).Min;
        // A paper that was pushed back onto the screen can cover the tip, in which case no tail is
        // shown.
        var isTipOnPaper = paperArea.Overlaps(new(tailTip - Vector2.One, tailTip + Vector2.One));
        var toPaper = GetDirectionToPaper(currentPlacement.TailDirection);
        // Distance from the tip to the paper's near edge. With a tail pointing down from a paper
        // that spans y = 536 to 776 to a tip at y = 500, it is 156 - 120 = 36.
        var distanceToPaper = Vector2.Dot(paperArea.Center - tailTip, toPaper)
            - MathF.Abs(Vector2.Dot(paperArea.Size / 2, toPaper));
        var tailLength = Math.Clamp(MathF.Round(distanceToPaper / Scale), 1, MaxTailLength);
        foreach (var (tailDirection, arrow) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform)>)[(Left, leftArrow),
            (Right, rightArrow), (Up, upArrow), (Down, downArrow)])
        {
            // At most one tail is shown, and none for the orientation None, which matches no
            // arrow.
            arrow.Object.SetActive(tailDirection == currentPlacement.TailDirection && !isTipOnPaper);
            arrow.SizeDelta = new(64, tailLength);
            // The tail's pivot is its middle, so it is moved from the tip towards the paper by
            // half its length.
            arrow.AnchoredPosition = (tailTip - _positionSS) / Scale + toPaper * tailLength / 2;
        }
    }

    /// <summary>
    /// Keeps the bubble from jumping while its subject moves: a new choice is made only if the
    /// screen size changed, or if the subject moved and the bubble would now overlap it.
    /// </summary>
    bool CanKeepPlacement(Rect subjectArea) =>
        placement is { } currentPlacement && screenSizeAtPlacement == World.Screen.Size
        && (subjectArea == subjectAreaAtPlacement
            || !GetBubbleAreas(currentPlacement, subjectArea).Any(area => area.Overlaps(subjectArea)));

    Placement ChoosePlacement(Rect subjectArea)
    {
        var contentAreas = ScreenAreas.FindContentAreas(this);
        // Covering the subject of another overlay costs as much as covering this one's own.
        var subjectAreas = ScreenAreas.FindSubjectsOfOtherOverlays(this).Append(subjectArea).ToList();
        var objectCost = World.FindAll<HighlightOverlay>().Any() ? CoveredDarkenedObjectCost : CoveredObjectCost;
        // On equal cost, MinBy returns the first candidate, so the order of GetPossiblePlacements
        // breaks ties.
        return GetPossiblePlacements().MinBy(GetCost);

        float GetCost(Placement placement)
        {
            var bubbleAreas = GetBubbleAreas(placement, subjectArea).ToArray();
            return objectCost * contentAreas.Sum(area => GetCostFactor(area, bubbleAreas))
                + CoveredSubjectCost * subjectAreas.Sum(area => GetCostFactor(area, bubbleAreas))
                + (placement.TailDirection == orientation ? 0 : UnrequestedSideCost)
                + OffCenterCost * MathF.Abs(placement.OffCenter)
                + SmallerSizeCost * Array.IndexOf(SizesFromLargest, placement.Size);
        }

        // Even the slightest overlap costs a quarter, and the rest grows with the covered share:
        // half covered gives 0.25 + 0.75 * 0.5 = 0.625.
        static float GetCostFactor(Rect area, Rect[] bubbleAreas)
        {
            const float minCostFactor = 0.25f;
            // Uses the bubble part that covers the most, not the sum, because the parts overlap
            // each other. The lower limit of 1 avoids dividing by zero for an empty area.
            var coveredFraction =
                bubbleAreas.Max(bubbleArea => ScreenAreas.CountPixels(area.Intersect(bubbleArea)))
                / MathF.Max(1, ScreenAreas.CountPixels(area));
            return coveredFraction == 0 ? 0 : minCostFactor + (1 - minCostFactor) * coveredFraction;
        }
    }

    /// <summary>
    /// Yields 41 offsets from -1 to 1 in steps of 0.05 for each size and direction. The requested
    /// direction comes first and appears twice, which does not affect the result. For None, the
    /// offset moves nothing, so its cost selects 0.
    /// </summary>
    IEnumerable<Placement> GetPossiblePlacements() =>
        from size in SizesFromLargest
        from tailDirection in orientation == None ? [None]
            : (UIOverlayOrientation[])[orientation, Left, Right, Up, Down]
        from offCenterStep in Enumerable.Range(-20, 41)
        select new Placement(tailDirection, size, offCenterStep / 20f);

    /// <summary>
    /// Areas in screen pixels of the paper, the picture and, if the size has one, the ribbon. The
    /// last two can extend beyond the paper.
    /// </summary>
    IEnumerable<Rect> GetBubbleAreas(Placement placement, Rect subjectArea)
    {
        var paperArea = GetPaperArea(placement, subjectArea);
        yield return paperArea;
        yield return ToScreen(placement.Size.TorvikArea);
        if (placement.Size.HasNameRibbon)
            yield return ToScreen(GetNameRibbonAreaOnPaper(placement, paperArea, subjectArea));

        Rect ToScreen(Rect part) => new(paperArea.Min + part.Min * Scale, paperArea.Min + part.Max * Scale);
    }

    Rect GetNameRibbonAreaOnPaper(Placement placement, Rect paperArea, Rect subjectArea)
    {
        const float minDistanceFromTail = 76;
        var area = placement.Size.NameRibbonArea;
        // The ribbon is on the paper's upper edge, where only a tail that points up can be in its way.
        if (placement.TailDirection != Up)
            return area;
        // Where the tail meets the paper, in unscaled units from its left edge. In the largest
        // size the ribbon spans 328.8 to 538.8, so a tail at 400 moves it to start at 476.
        var tailX = (GetTailTip(subjectArea, Up, paperArea).X - paperArea.Min.X) / Scale;
        return tailX > area.Min.X - minDistanceFromTail && tailX < area.Max.X + minDistanceFromTail
            ? new(tailX + minDistanceFromTail, area.Min.Y, area.Width, area.Height) : area;
    }

    Rect GetPaperArea(Placement placement, Rect subjectArea)
    {
        var (toPaper, paperSize) =
            (GetDirectionToPaper(placement.TailDirection), placement.Size.PaperSize * Scale);
        // Beyond this offset, the tail would not reach the subject.
        var maxOffset = subjectArea.Size * TailTargetFraction / 2 + paperSize / 2
            - new Vector2(MinTailDistanceFromPaperCorner * Scale);
        // Swapping x and y turns the direction by a right angle, so the offset runs along the
        // subject's side. For a subject 200 wide and a paper 880 wide at scale 1, the limit is 80
        // + 440 - 60 = 460.
        var offset = new Vector2(toPaper.Y, toPaper.X) * maxOffset * placement.OffCenter;
        // The gap between subject and paper is exactly one full tail length.
        var center = subjectArea.Center + offset
            + toPaper * (subjectArea.Size / 2 + paperSize / 2 + new Vector2(MaxTailLength * Scale));
        var (bounds, margin) = (placement.Size.Bounds, new Vector2(displayBoxScreenSidePadding, TopAndBottomMargin));
        // Keeps the whole bubble on the screen, including parts that stick out of the paper. Max
        // is applied last, so if the bubble does not fit, the left and bottom margins win.
        var lowerLeft = Vector2.Max((margin - bounds.Min) * Scale,
            Vector2.Min(World.Screen.Size - (margin + bounds.Max) * Scale, center - paperSize / 2));
        return new(lowerLeft, lowerLeft + paperSize);
    }

    /// <summary>
    /// The tip lies on the subject's edge that faces the paper, as near to the paper's center as
    /// the middle 80 percent of that side allows. For None, it is the subject's center.
    /// </summary>
    static Vector2 GetTailTip(Rect subjectArea, UIOverlayOrientation tailDirection, Rect paperArea)
    {
        var (toPaper, reach) = (GetDirectionToPaper(tailDirection), subjectArea.Size / 2 * TailTargetFraction);
        var nearestToPaper = Vector2.Clamp(paperArea.Center, subjectArea.Center - reach, subjectArea.Center + reach);
        return tailDirection is Left or Right
            ? new(subjectArea.Center.X + toPaper.X * subjectArea.Size.X / 2, nearestToPaper.Y)
            : new(tailDirection == None ? subjectArea.Center.X : nearestToPaper.X,
                subjectArea.Center.Y + toPaper.Y * subjectArea.Size.Y / 2);
    }

    /// <summary>
    /// The orientation names where the tail points, so the paper lies on the opposite side: a tail
    /// pointing Left has its paper to the right of the subject.
    /// </summary>
    static Vector2 GetDirectionToPaper(UIOverlayOrientation tailDirection) => tailDirection switch
    {
        Left => Vector2.UnitX,
        Right => -Vector2.UnitX,
        Up => -Vector2.UnitY,
        Down => Vector2.UnitY,
        _ => Vector2.Zero,
    };

    /// <summary>
    /// Expects continueSource to be set, because the tap icon needs a wider right margin for the
    /// text.
    /// </summary>
    void ApplySize(BubbleSize size)
    {
        displayBox.SizeDelta = size.PaperSize;
        foreach (var (area, bounds) in (ReadOnlySpan<(RectTransform, Rect)>)[(torvik.Area, size.TorvikArea),
            (NameRibbon, size.NameRibbonArea)])
            area.Place(anchor: Vector2.Zero, bounds.Min, bounds.Size, pivot: Vector2.Zero);
        NameRibbon.Object.SetActive(size.HasNameRibbon);
        displayText.Area.Fill(left: size.TorvikArea.Max.X + 22, bottom: 8,
            right: continueSource is TapContinueSource ? 50 : 24, top: size.HasNameRibbon ? 30 : 8);
    }

    void Build()
    {
        // With a size of zero, the centered anchors of the children all refer to one point.
        rectTransform.SizeDelta = Vector2.Zero;
        displayBox = Object.AddArea("Box");
        displayBox.Place(anchor: new(0.5f), position: default, size: default, pivot: new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow, upArrow, downArrow) = (AddTail(90), AddTail(-90), AddTail(0), AddTail(180));
        torvik = displayBox.Object.AddCutoutPicture("torvik", rimWidth: 10);
        speakerNameLabel = displayBox.Object.AddTitleOnBand(LocIDs.Tut_Speaker_Torvik, Palette.Green, textSize: 38);
        // The text is filled in later by SetText.
        displayText = displayBox.Object.AddLabel(0, TextStyle.PopupText with { Size = 46 },
            Engine.Text.TextAlignment.Left);
        var iconParent = displayBox.Object.AddArea("Next")
            .Place(anchor: new(1, 0), position: new(-14, 20), size: Vector2.Zero, pivot: new(0.5f));
        // The pulse animation overwrites the scale of the icon itself.
        iconParent.Object.LocalScale = new(0.66f);
        var icon = iconParent.Object.AddIconButton("play-button", Tone.Gold);
        icon.Area.Place(anchor: new(0.5f), position: default, icon.Area.SizeDelta, pivot: new(0.5f));
        icon.Object.Add<TweenAnimator>(static animator => animator.Tween = new(CommonTweens.Pulse));
        tapToContinueIcon = iconParent.Object;

        // The tail is painted pointing up and rotated by the given angle; it stays hidden until
        // AdjustToFitOnScreen shows it.
        RectTransform AddTail(float angle)
        {
            var tail = Object.AddCustomPainting(static (canvas, area) =>
            {
                // The clip cuts off the triangle's base and its outline, so the tail opens into
                // the paper without a line between them.
                canvas.ClipRect(new(area.Left - 24, area.Top - 24, area.Right + 24, area.Bottom + 4));
                using var shape = Skia.Polygon(Skia.Point(area.Left, area.Bottom + 14), Skia.Point(area.MidX, area.Top),
                    Skia.Point(area.Right, area.Bottom + 14));
                // The fill covers the inner half of the stroke, which leaves an outline 6 wide.
                canvas.Stroke(shape, Skia.Ink, width: 12);
                canvas.Fill(shape, Skia.Cream);
            }, overhang: 24, name: "Tail");
            tail.Area.Place(anchor: new(0.5f), position: default, size: new(64, MaxTailLength), pivot: new(0.5f));
            tail.Object.LocalAngles = new(0, 0, angle);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }

    /// <param name="OffCenter">How far the paper is moved along the subject's side, from -1 to 1.</param>
    readonly record struct Placement(UIOverlayOrientation TailDirection, BubbleSize Size, float OffCenter);

    /// <summary>All areas are relative to the lower left corner of the paper.</summary>
    sealed record BubbleSize(Vector2 PaperSize, float TorvikHeight, bool HasNameRibbon = true)
    {
        const float RibbonHeight = 56;

        /// <summary>
        /// The picture shifts left by 0.3 of the height by which it exceeds the paper. For the
        /// largest size, it starts at x = -0.3 * (420 - 240) = -54 and is 352.8 wide.
        /// </summary>
        public Rect TorvikArea { get; } =
            new(-0.3f * (TorvikHeight - PaperSize.Y), 8, 0.84f * TorvikHeight, TorvikHeight);

        public Rect NameRibbonArea => new(TorvikArea.Max.X + 30, PaperSize.Y - 2, 210, RibbonHeight);

        /// <summary>
        /// Used to keep the bubble on the screen: the minimum can be negative, because the picture
        /// starts left of the paper.
        /// </summary>
        public Rect Bounds => new(Vector2.Min(Vector2.Zero, TorvikArea.Min),
            new Vector2(PaperSize.X, MathF.Max(TorvikHeight, HasNameRibbon ? PaperSize.Y + RibbonHeight : 0)));
    }
}
