/*
 * Lays out history entries from left to right, shrinks them to the available width and leaves out
 * the least important ones if they still don't fit. Show chooses the entries, splits them into
 * lines, computes the scale and then adds the parts of each line, which get their objects from
 * AddPortrait and AddImage. These objects are kept in two lists and reused by the next Show. Call
 * AddTo first, then MakeCardsInteractive if cards should react to the pointer, and only then Show.
 * Update tracks the hovered portrait and moves the enlarged card to it.
 */
namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows entries of the match history side by side, in one or two lines.</summary>
sealed class HistoryRow : Component
{
    public const float LineHeight = 88, SmallestScale = 0.68f;

    /// <summary>Portraits are above the middle of their line, to leave space for the numbers below them.</summary>
    public const float PortraitOffsetY = 7;

    const float DistanceBetweenLineMiddles = 98, EntryGap = 26, OmittedCountTextWidth = 116;

    static readonly Vector2 EnlargedCardSize = new(300, 420);

    /// <summary>
    /// Grows as needed and never shrinks. The first usedPortraitCount portraits belong to the
    /// current entries, and Show hides the others.
    /// </summary>
    readonly List<HistoryPortrait> portraits = [];
    readonly List<Image> images = [];
    RectTransform content = null!;
    UILocLabelTextMesh noEntriesText = null!, omittedCountText = null!;
    CardRenderUI? enlargedCard;
    /// <summary>
    /// Null while the enlarged card is hidden.
    /// </summary>
    CardID? enlargedCardId;
    Action<CardID> onCardPressed = static _ => { };
    Func<CardID, string> explainKeywords = static _ => "";
    float maxWidth, numberScale = 1;
    int usedPortraitCount, usedImageCount;

    /// <summary>
    /// Any value above 1 means two lines, as SplitIntoLines makes no more. A change takes effect at
    /// the next Show.
    /// </summary>
    public int MaxLines { get; set; } = 1;

    public float MaxScaleWithTwoLines { get; set; } = 1;

    public Vector2 Size { get; private set; }

    public bool EnlargesHoveredCards { get; set; } = true;

    public void Show(IReadOnlyList<HistoryEntry> entries)
    {
        // Widths are compared before scaling. If 680 units are available, entries may take up 680
        // / 0.68 = 1000, which the scale below then reduces to 680.
        var visibleEntries = ChooseFittingEntries(entries, maxWidth / SmallestScale, MaxLines);
        var omittedCount = entries.Count - visibleEntries.Count;
        (usedPortraitCount, usedImageCount) = (0, 0);
        omittedCountText.Object.SetActive(omittedCount > 0);
        omittedCountText.SetTextDirectly($"+{omittedCount}");
        noEntriesText.Object.SetActive(entries.Count == 0);
        // Every entry ends with a gap, and the last one is subtracted from the width below. The
        // text for an empty history has no such gap, so it is added here.
        var leadingTextWidth = entries.Count == 0 ? noEntriesText.TextMesh.GetPreferredSize(maxWidth).X + EntryGap
            : omittedCount > 0 ? OmittedCountTextWidth : 0;
        var lines = SplitIntoLines(visibleEntries, maxWidth / SmallestScale, MaxLines, leadingTextWidth);
        var (width, height) = (GetLongestLineWidth(lines, leadingTextWidth) - EntryGap,
            LineHeight + (lines.Length - 1) * DistanceBetweenLineMiddles);
        // Falls below SmallestScale only if a single entry is too wide, since the first choice is
        // kept in any case. At a scale of 0.8, numbers are enlarged by 1 / 0.8 = 1.25 in a row
        // that is not scaled itself.
        var scale = MathF.Min(lines.Length > 1 ? MaxScaleWithTwoLines : 1, maxWidth / width);
        // Numbers keep their size when the row gets smaller.
        numberScale = MathF.Max(1, 1 / (scale * Object.LocalScale.X));
        content.Object.LocalScale = new(scale);
        content.SizeDelta = new(width, height);
        // One line at a scale of 0.68 would be about 60 high, but the row still takes up 88.
        Size = new(width * scale, MathF.Max(LineHeight, height * scale));
        this.Area.SizeDelta = this.Area.SizeDelta with { Y = Size.Y };
        // Lines are centred around 0: a single line is at 0, two lines are at 49 and -49.
        var firstLineY = (lines.Length - 1) * DistanceBetweenLineMiddles / 2;
        for (var i = 0; i < lines.Length; i++)
            AddLine(lines[i], new(i == 0 ? leadingTextWidth : 0, firstLineY - i * DistanceBetweenLineMiddles));
        omittedCountText.Area.AnchoredPosition = omittedCountText.Area.AnchoredPosition with { Y = firstLineY };
        for (var i = usedPortraitCount; i < portraits.Count; i++)
            portraits[i].Object.SetActive(false);
        for (var i = usedImageCount; i < images.Count; i++)
            images[i].Object.SetActive(false);
    }

    internal static List<HistoryEntry> ChooseFittingEntries(
        IReadOnlyList<HistoryEntry> entries, float maxWidth, int maxLines = 1)
    {
        List<HistoryEntry> chosen = [.. entries];
        if (entries.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // Major entries come first, then later rounds, then higher importance. An entry that
        // doesn't fit is skipped, but a narrower one after it can still be chosen: with 1000
        // units, 116 of them for the count, widths of 500, 450 and 300 give the first and the
        // third.
        foreach (var candidate in entries.OrderBy(static entry => entry.IsMajor)
            .ThenBy(static entry => entry.RoundNumber).ThenBy(static entry => entry.Importance).Reverse())
        {
            // Filtering the full list keeps the chosen entries in the order of the match.
            List<HistoryEntry> extended = [.. entries.Where(entry => entry == candidate || chosen.Contains(entry))];
            if (chosen.Count == 0 || Fits(extended, OmittedCountTextWidth))
                chosen = extended;
        }
        return chosen;

        bool Fits(List<HistoryEntry> subset, float leadingTextWidth) =>
            GetLongestLineWidth(SplitIntoLines(subset, maxWidth, maxLines, leadingTextWidth), leadingTextWidth)
                <= maxWidth;
    }

    /// <summary>
    /// Tries every split and takes the one whose longer line is shortest. Widths of 300, 300 and
    /// 500 in 1000 units become 600 and 500, not 300 and 800.
    /// </summary>
    static List<HistoryEntry>[] SplitIntoLines(
        List<HistoryEntry> entries, float maxWidth, int maxLines, float leadingTextWidth) =>
        maxLines == 1 || entries.Count < 2 || GetLineWidth(entries) + leadingTextWidth <= maxWidth ? [entries]
            : Enumerable.Range(1, entries.Count - 1)
                .Select(splitIndex => new[] { entries[..splitIndex], entries[splitIndex..] })
                .MinBy(lines => GetLongestLineWidth(lines, leadingTextWidth))!;

    static float GetLongestLineWidth(List<HistoryEntry>[] lines, float leadingTextWidth) =>
        lines.Select((line, i) => GetLineWidth(line) + (i == 0 ? leadingTextWidth : 0)).Max();

    /// <summary>
    /// Measures the same parts that AddLine places, so the measured and the drawn width agree.
    /// </summary>
    static float GetLineWidth(List<HistoryEntry> line) => GetParts(line).Sum(static part => part.Width);

    void AddLine(List<HistoryEntry> line, Vector2 leftMiddle)
    {
        foreach (var part in GetParts(line))
        {
            part.AddTo(this, leftMiddle);
            leftMiddle.X += part.Width;
        }
    }

    static IEnumerable<HistoryRowPart> GetParts(List<HistoryEntry> line)
    {
        for (var i = 0; i < line.Count; i++)
        {
            // Only between entries of one line: a line never starts with a boundary, even if a new
            // round begins there.
            if (i > 0 && line[i].RoundNumber > line[i - 1].RoundNumber)
                yield return HistoryRowPart.RoundBoundary(EntryGap);
            foreach (var part in line[i].Parts)
                yield return part;
            yield return HistoryRowPart.Gap(EntryGap);
        }
    }

    internal HistoryPortrait AddPortrait(Vector2 leftMiddle, float width, float scale)
    {
        var portrait = ReuseOrAdd(portraits, ref usedPortraitCount, () =>
        {
            // The press handler is looked up at each press, but the area and explainKeywords are
            // copied once, here. Portraits created before MakeCardsInteractive would go without
            // them.
            var newPortrait = HistoryPortrait.AddTo(content.Object, HistoryRowPart.PortraitSize,
                card => onCardPressed(card));
            (newPortrait.EnlargedCardArea, newPortrait.ExplainKeywords) = (enlargedCard?.Area, explainKeywords);
            return newPortrait;
        });
        // Earlier portraits are drawn in front, because their icons on the right extend over the next portrait.
        portrait.Object.SiblingIndex = 0;
        portrait.Area.Place(new(0, 0.5f), leftMiddle + new Vector2(width / 2, PortraitOffsetY),
            new(HistoryRowPart.PortraitSize), pivot: new(0.5f));
        // The area keeps the size for which HistoryPortrait.AddTo placed its parts, so smaller
        // portraits are scaled instead.
        portrait.Get<HoverAnimation>()!.RestingScale = scale;
        portrait.NumberScale = numberScale;
        return portrait;
    }

    /// <summary>Images are reused, so the caller must set picture, colour, angle and tooltip.</summary>
    internal Image AddImage(Vector2 middle, Vector2 size)
    {
        var image = ReuseOrAdd(images, ref usedImageCount, () =>
        {
            var icon = content.Object.AddIcon(HistoryEntry.TargetIcon);
            icon.Object.Add<Tooltip>();
            return icon;
        });
        image.Area.Place(new(0, 0.5f), middle, size, pivot: new(0.5f));
        return image;
    }

    static T ReuseOrAdd<T>(List<T> parts, ref int usedCount, Func<T> create) where T : Component
    {
        if (usedCount == parts.Count)
            parts.Add(create());
        var part = parts[usedCount++];
        part.Object.SetActive(true);
        return part;
    }

    protected override void Update() =>
        UpdateEnlargedCard(EnlargesHoveredCards
            ? portraits.Find(static portrait => portrait.HoveredCardId is not null) : null);

    /// <summary>
    /// Update doesn't run while the row is disabled, so the enlarged card is hidden here.
    /// </summary>
    protected override void OnDisable() => UpdateEnlargedCard(null);

    void UpdateEnlargedCard(HistoryPortrait? portrait)
    {
        // Compares cards, so the card is rendered only when it changes and not in every frame.
        if (enlargedCard is null || portrait?.HoveredCardId == enlargedCardId)
            return;
        enlargedCardId = portrait?.HoveredCardId;
        enlargedCard.Object.SetActive(portrait is not null);
        if (portrait is null)
            return;
        // The portrait is inside the scaled content, so its position is converted to the row's own
        // units by way of the screen.
        var x = this.Area.ScreenToLocal(portrait.Area.LocalToScreen(portrait.Area.Rect.Center))?.X ?? 0;
        enlargedCard.Area.Place(new(0.5f, 1), new(x, EnlargedCardSize.Y / 2 + 12), EnlargedCardSize, pivot: new(0.5f));
        enlargedCard.RenderCard(enlargedCardId!.Value).Forget();
    }

    internal void MakeCardsInteractive(Action<CardID> onCardPressed, Func<CardID, string> explainKeywords)
    {
        (this.onCardPressed, this.explainKeywords) = (onCardPressed, explainKeywords);
        enlargedCard = CardTemplates.MenuCard(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(Object);
        // Otherwise the enlarged card could take the pointer from the portrait below it, which
        // would end the hover and hide the card again.
        enlargedCard.Object.Add<CanvasGroup>().BlocksRaycasts = false;
        enlargedCard.Object.SetActive(false);
    }

    internal static HistoryRow AddTo(SceneObject parent, float maxWidth)
    {
        var area = parent.AddArea("History");
        area.Place(new(0.5f), default, new(maxWidth, LineHeight), pivot: new(0.5f));
        return area.Object.Add<HistoryRow>(historyRow =>
        {
            historyRow.maxWidth = maxWidth;
            historyRow.content = area.Object.AddArea("Row");
            historyRow.content.Place(new(0.5f), default, new(maxWidth, LineHeight), pivot: new(0.5f));
            // Inside the content, so it shrinks together with the entries. Show reserves
            // OmittedCountTextWidth for it at the start of the first line.
            historyRow.omittedCountText =
                historyRow.content.Object.AddText("", TextStyle.PaperTitle with { Size = 40 });
            historyRow.omittedCountText.Area.Place(new(0, 0.5f), new(70, 0),
                new(HistoryRowPart.PortraitSize), pivot: new(0.5f));
            historyRow.omittedCountText.Object.Add<Tooltip>().TextId = LocIDs.Battle_MoreInHistory;
            var scrollIcon = historyRow.omittedCountText.Object.AddIcon("scroll-unfurled");
            scrollIcon.Color = Tone.Plum.Middle;
            scrollIcon.Area.Place(new(0, 0.5f), new(-12, 0), new(52), pivot: new(0.5f));
            historyRow.noEntriesText =
                historyRow.content.Object.AddLabel(LocIDs.Battle_DidNothing, TextStyle.PaperTitle with { Size = 42 });
        });
    }
}
