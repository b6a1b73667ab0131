namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Entries of the history from left to right, in up to two lines. The row can be part of any screen, even after the
/// match.
/// </summary>
sealed class HistoryRow : Component
{
    public const float Height = 88, SmallestScale = 0.68f;

    /// <summary>Portraits and signs are a little above the middle, because the numbers hang below them.</summary>
    public const float Lift = 7;

    const float LineDistance = 98, Gap = 26, OmittedWidth = 116;

    static readonly Vector2 CardSize = new(300, 420);

    readonly List<HistoryPortrait> portraits = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    UILocLabelTextMesh emptyText = null!, omittedCount = null!;
    CardRenderUI? enlargedCard;
    CardID? shownCard;
    Action<CardID>? onCardPressed;
    Func<CardID, string> explain = static _ => "";
    float availableWidth, numberScale = 1;
    int usedPortraits, usedSigns;

    public int MaxLines { get; set; } = 1;

    /// <summary>The largest scale of two lines, for places with little space above them.</summary>
    public float MaxTwoLineScale { get; set; } = 1;

    public Vector2 Size { get; private set; }

    /// <summary>
    /// Whether the row enlarges the card under the pointer. It does not do this while the player is busy.
    /// </summary>
    public bool IsReadable { get; set; } = true;

    public void Show(IReadOnlyList<HistoryEntry> entries)
    {
        var visibleEntries = ChooseEntries(entries, availableWidth / SmallestScale, MaxLines);
        var omitted = entries.Count - visibleEntries.Count;
        (usedPortraits, usedSigns) = (0, 0);
        omittedCount.Object.SetActive(omitted > 0);
        omittedCount.SetTextDirectly($"+{omitted}");
        emptyText.Object.SetActive(entries.Count == 0);
        var indent = entries.Count == 0 ? emptyText.TextMesh.PreferredSize(availableWidth).X + Gap
            : omitted > 0 ? OmittedWidth : 0;
        var lines = ArrangeLines(visibleEntries, availableWidth / SmallestScale, MaxLines, indent);
        var (width, height) = (GetWidth(lines, indent) - Gap, Height + (lines.Length - 1) * LineDistance);
        var scale = MathF.Min(lines.Length > 1 ? MaxTwoLineScale : 1, availableWidth / width);
        // Numbers keep their size when the row gets smaller.
        numberScale = MathF.Max(1, 1 / (scale * Object.LocalScale.X));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(width, height);
        Size = new(width * scale, MathF.Max(Height, height * scale));
        this.Area.SizeDelta = this.Area.SizeDelta with { Y = Size.Y };
        var top = (lines.Length - 1) * LineDistance / 2;
        for (var i = 0; i < lines.Length; i++)
            DrawLine(lines[i], new(i == 0 ? indent : 0, top - i * LineDistance));
        omittedCount.Area.AnchoredPosition = omittedCount.Area.AnchoredPosition with { Y = top };
        for (var i = usedPortraits; i < portraits.Count; i++)
            portraits[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
    }

    /// <summary>Chooses the most important entries if there is not enough space for all of them.</summary>
    internal static List<HistoryEntry> ChooseEntries(IReadOnlyList<HistoryEntry> entries, float space, int maxLines = 1)
    {
        List<HistoryEntry> chosen = [.. entries];
        if (entries.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // The latest turn is more important than all turns before it. Of two equal entries, the later entry is more
        // important.
        foreach (var next in entries.Reverse().OrderByDescending(static entry => entry.IsDecisive)
            .ThenByDescending(static entry => entry.Round).ThenByDescending(static entry => entry.Weight))
        {
            List<HistoryEntry> extended = [.. entries.Where(entry => entry == next || chosen.Contains(entry))];
            if (chosen.Count == 0 || Fits(extended, OmittedWidth))
                chosen = extended;
        }
        return chosen;

        bool Fits(List<HistoryEntry> subset, float indent) =>
            GetWidth(ArrangeLines(subset, space, maxLines, indent), indent) <= space;
    }

    /// <summary>Arranges the entries in one line, or in two lines of about the same length.</summary>
    /// <param name="indent">The width of the text in front of the first entry.</param>
    static List<HistoryEntry>[] ArrangeLines(List<HistoryEntry> entries, float space, int maxLines, float indent) =>
        maxLines == 1 || entries.Count < 2 || GetWidth(entries) + indent <= space ? [entries]
            : Enumerable.Range(1, entries.Count - 1)
                .Select(splitIndex => new[] { entries[..splitIndex], entries[splitIndex..] })
                .MinBy(lines => GetWidth(lines, indent))!;

    static float GetWidth(List<HistoryEntry>[] lines, float indent) =>
        lines.Select((line, i) => GetWidth(line) + (i == 0 ? indent : 0)).Max();

    static float GetWidth(List<HistoryEntry> line) => GetParts(line).Sum(static part => part.Width);

    void DrawLine(List<HistoryEntry> line, Vector2 left)
    {
        foreach (var part in GetParts(line))
        {
            part.Draw(this, left);
            left.X += part.Width;
        }
    }

    static IEnumerable<HistoryRowPart> GetParts(List<HistoryEntry> line)
    {
        for (var i = 0; i < line.Count; i++)
        {
            if (i > 0 && line[i].Round > line[i - 1].Round)
                yield return HistoryRowPart.TurnBoundary(Gap);
            foreach (var part in line[i].Parts)
                yield return part;
            yield return HistoryRowPart.Gap(Gap);
        }
    }

    internal HistoryPortrait AddPortrait(Vector2 left, float width, float scale)
    {
        var portrait = GetOrAdd(portraits, ref usedPortraits, () =>
        {
            var added =
                HistoryPortrait.AddTo(row.Object, HistoryRowPart.PortraitSize, card => onCardPressed?.Invoke(card));
            (added.EnlargedCard, added.Explain) = (enlargedCard?.Area, explain);
            return added;
        });
        // A later portrait is drawn behind the earlier ones, because a sign on the right side of a portrait extends
        // over the next portrait.
        portrait.Object.SiblingIndex = 0;
        portrait.Area.At(new(0, 0.5f), left + new Vector2(width / 2, Lift),
            new(HistoryRowPart.PortraitSize), new(0.5f));
        portrait.Get<HoverAnimation>()!.RestingScale = scale;
        portrait.NumberScale = numberScale;
        return portrait;
    }

    internal Image AddSign(Vector2 position, Vector2 size)
    {
        var sign = GetOrAdd(signs, ref usedSigns, () =>
        {
            var icon = row.Object.AddIcon(HistoryEntry.TargetIcon);
            icon.Object.Add<Tooltip>();
            return icon;
        });
        sign.Area.At(new(0, 0.5f), position, size, new(0.5f));
        return sign;
    }

    static T GetOrAdd<T>(List<T> parts, ref int used, Func<T> make) where T : Component
    {
        if (used == parts.Count)
            parts.Add(make());
        var part = parts[used++];
        part.Object.SetActive(true);
        return part;
    }

    protected override void Update() =>
        EnlargeCard(IsReadable ? portraits.Find(static portrait => portrait.CardUnderPointer is not null) : null);

    protected override void OnDisable() => EnlargeCard(null);

    void EnlargeCard(HistoryPortrait? portrait)
    {
        if (enlargedCard is null || portrait?.CardUnderPointer == shownCard)
            return;
        shownCard = portrait?.CardUnderPointer;
        enlargedCard.Object.SetActive(portrait is not null);
        if (portrait is null)
            return;
        var x = this.Area.FromScreen(portrait.Area.ToScreen(portrait.Area.Rect.Center))?.X ?? 0;
        enlargedCard.Area.At(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        enlargedCard.RenderCard(shownCard!.Value).Forget();
    }

    /// <summary>Places the row in the centre of its parent.</summary>
    /// <param name="maxWidth">
    /// If the row is wider than this, it gets smaller first, then it gets a second line, and then some entries are left
    /// out.
    /// </param>
    /// <param name="onCardPressed">Null if the cards cannot be read.</param>
    /// <param name="explain">Explains the keywords of a card.</param>
    internal static HistoryRow AddTo(
        SceneObject parent, float maxWidth, Action<CardID>? onCardPressed = null, Func<CardID, string>? explain = null)
    {
        var area = parent.AddArea("Deeds");
        area.At(new(0.5f), default, new(maxWidth, Height), new(0.5f));
        return area.Object.Add<HistoryRow>(historyRow =>
        {
            (historyRow.availableWidth, historyRow.onCardPressed, historyRow.explain) =
                (maxWidth, onCardPressed, explain ?? historyRow.explain);
            historyRow.row = area.Object.AddArea("Row");
            historyRow.row.At(new(0.5f), default, new(maxWidth, Height), new(0.5f));
            historyRow.omittedCount = historyRow.row.Object.AddText("", TextStyle.Heading with { Size = 40 });
            historyRow.omittedCount.Area.At(new(0, 0.5f), new(70, 0), new(HistoryRowPart.PortraitSize), new(0.5f));
            historyRow.omittedCount.Object.Add<Tooltip>().Text = LocIDs.Battle_MoreInScroll;
            var sign = historyRow.omittedCount.Object.AddIcon("scroll-unfurled");
            sign.Color = Tone.Plum.Middle;
            sign.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            historyRow.emptyText =
                historyRow.row.Object.AddLabel(LocIDs.Battle_DidNothing, TextStyle.Heading with { Size = 42 });
            if (onCardPressed is null)
                return;
            historyRow.enlargedCard = CardViews.Menu(CardQuality.High, fadeIn: false)
                .Instantiate<CardRenderUI>(area.Object);
            historyRow.enlargedCard.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            historyRow.enlargedCard.Object.SetActive(false);
        });
    }
}
