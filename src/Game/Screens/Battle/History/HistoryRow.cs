namespace Korvu.Game.Screens.Battle.History;

/// <summary>Entries from the history of a match, side by side in one or two lines.</summary>
sealed class HistoryRow : Component
{
    public const float Height = 88, SmallestScale = 0.68f;

    /// <summary>Portraits and signs are a little above the middle, because the numbers hang below them.</summary>
    public const float OffsetAboveMiddle = 7;

    const float LineDistance = 98, Gap = 26, OmittedCountWidth = 116;

    static readonly Vector2 CardSize = new(300, 420);

    readonly List<HistoryPortrait> portraits = [];
    readonly List<Image> signs = [];
    RectTransform content = null!;
    UILocLabelTextMesh emptyText = null!, omittedCountText = null!;
    CardRenderUI? enlargedCard;
    CardID? enlargedCardId;
    Action<CardID>? onCardPressed;
    Func<CardID, string> explainKeywords = static _ => "";
    float availableWidth, numberScale = 1;
    int usedPortraitCount, usedSignCount;

    public int MaxLines { get; set; } = 1;

    /// <summary>The largest scale of a row with two lines, for places with little height.</summary>
    public float MaxTwoLineScale { get; set; } = 1;

    public Vector2 Size { get; private set; }

    /// <summary>Whether a card under the pointer is shown enlarged.</summary>
    public bool EnlargesCards { get; set; } = true;

    public void Show(IReadOnlyList<HistoryEntry> entries)
    {
        var visibleEntries = ChooseEntries(entries, availableWidth / SmallestScale, MaxLines);
        var omittedCount = entries.Count - visibleEntries.Count;
        (usedPortraitCount, usedSignCount) = (0, 0);
        omittedCountText.Object.SetActive(omittedCount > 0);
        omittedCountText.SetTextDirectly($"+{omittedCount}");
        emptyText.Object.SetActive(entries.Count == 0);
        var indent = entries.Count == 0 ? emptyText.TextMesh.GetPreferredSize(availableWidth).X + Gap
            : omittedCount > 0 ? OmittedCountWidth : 0;
        var lines = ArrangeLines(visibleEntries, availableWidth / SmallestScale, MaxLines, indent);
        var (width, height) = (GetWidth(lines, indent) - Gap, Height + (lines.Length - 1) * LineDistance);
        var scale = MathF.Min(lines.Length > 1 ? MaxTwoLineScale : 1, availableWidth / width);
        // Numbers keep their size when the row gets smaller.
        numberScale = MathF.Max(1, 1 / (scale * Object.LocalScale.X));
        content.Object.LocalScale = new(scale);
        content.SizeDelta = new(width, height);
        Size = new(width * scale, MathF.Max(Height, height * scale));
        this.Area.SizeDelta = this.Area.SizeDelta with { Y = Size.Y };
        var top = (lines.Length - 1) * LineDistance / 2;
        for (var i = 0; i < lines.Length; i++)
            AddLine(lines[i], new(i == 0 ? indent : 0, top - i * LineDistance));
        omittedCountText.Area.AnchoredPosition = omittedCountText.Area.AnchoredPosition with { Y = top };
        for (var i = usedPortraitCount; i < portraits.Count; i++)
            portraits[i].Object.SetActive(false);
        for (var i = usedSignCount; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
    }

    /// <summary>Chooses the most important entries if there is not enough space for all of them.</summary>
    internal static List<HistoryEntry> ChooseEntries(
        IReadOnlyList<HistoryEntry> entries, float maxWidth, int maxLines = 1)
    {
        List<HistoryEntry> chosen = [.. entries];
        if (entries.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // The entries are reversed, so that the later of two equally important entries comes first.
        foreach (var candidate in entries.Reverse().OrderByDescending(static entry => entry.IsMajor)
            .ThenByDescending(static entry => entry.Round).ThenByDescending(static entry => entry.Weight))
        {
            List<HistoryEntry> extended = [.. entries.Where(entry => entry == candidate || chosen.Contains(entry))];
            if (chosen.Count == 0 || Fits(extended, OmittedCountWidth))
                chosen = extended;
        }
        return chosen;

        bool Fits(List<HistoryEntry> subset, float indent) =>
            GetWidth(ArrangeLines(subset, maxWidth, maxLines, indent), indent) <= maxWidth;
    }

    /// <summary>Arranges the entries in one line, or in two lines of about the same length.</summary>
    /// <param name="indent">The width of the text in front of the first entry.</param>
    static List<HistoryEntry>[] ArrangeLines(List<HistoryEntry> entries, float maxWidth, int maxLines, float indent) =>
        maxLines == 1 || entries.Count < 2 || GetWidth(entries) + indent <= maxWidth ? [entries]
            : Enumerable.Range(1, entries.Count - 1)
                .Select(splitIndex => new[] { entries[..splitIndex], entries[splitIndex..] })
                .MinBy(lines => GetWidth(lines, indent))!;

    static float GetWidth(List<HistoryEntry>[] lines, float indent) =>
        lines.Select((line, i) => GetWidth(line) + (i == 0 ? indent : 0)).Max();

    static float GetWidth(List<HistoryEntry> line) => GetParts(line).Sum(static part => part.Width);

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
            if (i > 0 && line[i].Round > line[i - 1].Round)
                yield return HistoryRowPart.RoundBoundary(Gap);
            foreach (var part in line[i].Parts)
                yield return part;
            yield return HistoryRowPart.Gap(Gap);
        }
    }

    internal HistoryPortrait AddPortrait(Vector2 leftMiddle, float width, float scale)
    {
        var portrait = GetOrAdd(portraits, ref usedPortraitCount, () =>
        {
            var newPortrait = HistoryPortrait.AddTo(content.Object, HistoryRowPart.PortraitSize,
                card => onCardPressed?.Invoke(card));
            (newPortrait.EnlargedCard, newPortrait.ExplainKeywords) = (enlargedCard?.Area, explainKeywords);
            return newPortrait;
        });
        // A later portrait is drawn behind the earlier ones, because a sign on the right side of a portrait extends
        // over the next portrait.
        portrait.Object.SiblingIndex = 0;
        portrait.Area.Place(new(0, 0.5f), leftMiddle + new Vector2(width / 2, OffsetAboveMiddle),
            new(HistoryRowPart.PortraitSize), new(0.5f));
        portrait.Get<HoverAnimation>()!.RestingScale = scale;
        portrait.NumberScale = numberScale;
        return portrait;
    }

    internal Image AddSign(Vector2 position, Vector2 size)
    {
        var sign = GetOrAdd(signs, ref usedSignCount, () =>
        {
            var icon = content.Object.AddIcon(HistoryEntry.TargetIcon);
            icon.Object.Add<Tooltip>();
            return icon;
        });
        sign.Area.Place(new(0, 0.5f), position, size, new(0.5f));
        return sign;
    }

    static T GetOrAdd<T>(List<T> parts, ref int usedCount, Func<T> create) where T : Component
    {
        if (usedCount == parts.Count)
            parts.Add(create());
        var part = parts[usedCount++];
        part.Object.SetActive(true);
        return part;
    }

    protected override void Update() =>
        EnlargeCard(EnlargesCards ? portraits.Find(static portrait => portrait.CardUnderPointer is not null) : null);

    protected override void OnDisable() => EnlargeCard(null);

    void EnlargeCard(HistoryPortrait? portrait)
    {
        if (enlargedCard is null || portrait?.CardUnderPointer == enlargedCardId)
            return;
        enlargedCardId = portrait?.CardUnderPointer;
        enlargedCard.Object.SetActive(portrait is not null);
        if (portrait is null)
            return;
        var x = this.Area.ScreenToLocal(portrait.Area.LocalToScreen(portrait.Area.Rect.Center))?.X ?? 0;
        enlargedCard.Area.Place(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        enlargedCard.RenderCard(enlargedCardId!.Value).Forget();
    }

    /// <summary>Adds a row in the centre of its parent.</summary>
    /// <param name="maxWidth">
    /// If the entries need more space, the row first gets smaller, then it gets a second line, and then it leaves out
    /// some entries.
    /// </param>
    /// <param name="onCardPressed">
    /// Called when a card is pressed. Without it, the row does not enlarge cards either.
    /// </param>
    internal static HistoryRow AddTo(SceneObject parent, float maxWidth, Action<CardID>? onCardPressed = null,
        Func<CardID, string>? explainKeywords = null)
    {
        var area = parent.AddArea("Deeds");
        area.Place(new(0.5f), default, new(maxWidth, Height), new(0.5f));
        return area.Object.Add<HistoryRow>(historyRow =>
        {
            (historyRow.availableWidth, historyRow.onCardPressed, historyRow.explainKeywords) =
                (maxWidth, onCardPressed, explainKeywords ?? historyRow.explainKeywords);
            historyRow.content = area.Object.AddArea("Row");
            historyRow.content.Place(new(0.5f), default, new(maxWidth, Height), new(0.5f));
            historyRow.omittedCountText = historyRow.content.Object.AddText("", TextStyle.Heading with { Size = 40 });
            historyRow.omittedCountText.Area.Place(new(0, 0.5f), new(70, 0),
                new(HistoryRowPart.PortraitSize), new(0.5f));
            historyRow.omittedCountText.Object.Add<Tooltip>().Text = LocIDs.Battle_MoreInScroll;
            var sign = historyRow.omittedCountText.Object.AddIcon("scroll-unfurled");
            sign.Color = Tone.Plum.Middle;
            sign.Area.Place(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            historyRow.emptyText =
                historyRow.content.Object.AddLabel(LocIDs.Battle_DidNothing, TextStyle.Heading with { Size = 42 });
            if (onCardPressed is null)
                return;
            historyRow.enlargedCard = CardTemplates.Menu(CardQuality.High, fadeIn: false)
                .Instantiate<CardRenderUI>(area.Object);
            historyRow.enlargedCard.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            historyRow.enlargedCard.Object.SetActive(false);
        });
    }
}
