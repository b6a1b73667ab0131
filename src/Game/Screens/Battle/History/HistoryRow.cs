namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Entries of the history from left to right, in up to two lines. The row can be part of any screen, even after the
/// match.
/// </summary>
sealed class HistoryRow : Component
{
    public const float Height = 88, SmallestScale = 0.68f;

    /// <summary>Faces and signs stand a little higher than the middle, since numbers hang below them.</summary>
    public const float Lift = 7;

    const float Pitch = 98, Gap = 26, Scroll = 116;

    static readonly Vector2 CardSize = new(300, 420);

    readonly List<HistoryPortrait> faces = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    UILocLabelTextMesh emptyText = null!, omittedCount = null!;
    CardRenderUI? enlargedCard;
    CardID? shownCard;
    Action<CardID>? onCardPressed;
    Func<CardID, string> explain = static _ => "";
    float availableWidth, numberScale = 1;
    int usedFaces, usedSigns;

    public int MostLines { get; set; } = 1;

    /// <summary>The largest scale of two lines, for places without much room above them.</summary>
    public float LargestScaleOfTwoLines { get; set; } = 1;

    /// <summary>How much room it uses.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether a face shows its card below the pointer. It does not while the player is busy.</summary>
    public bool IsReadable { get; set; } = true;

    public void Show(IReadOnlyList<HistoryEntry> deeds)
    {
        var shown = Choose(deeds, availableWidth / SmallestScale, MostLines);
        var missing = deeds.Count - shown.Count;
        (usedFaces, usedSigns) = (0, 0);
        omittedCount.Object.SetActive(missing > 0);
        omittedCount.SetTextDirectly($"+{missing}");
        emptyText.Object.SetActive(deeds.Count == 0);
        var indent = deeds.Count == 0 ? emptyText.TextMesh.PreferredSize(availableWidth).X + Gap
            : missing > 0 ? Scroll : 0;
        var lines = Arrange(shown, availableWidth / SmallestScale, MostLines, indent);
        var (width, height) = (WidthOf(lines, indent) - Gap, Height + (lines.Length - 1) * Pitch);
        var scale = MathF.Min(lines.Length > 1 ? LargestScaleOfTwoLines : 1, availableWidth / width);
        // Numbers keep their size when the row gets smaller.
        numberScale = MathF.Max(1, 1 / (scale * Object.LocalScale.X));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(width, height);
        Size = new(width * scale, MathF.Max(Height, height * scale));
        this.Area.SizeDelta = this.Area.SizeDelta with { Y = Size.Y };
        var top = (lines.Length - 1) * Pitch / 2;
        for (var i = 0; i < lines.Length; i++)
            Draw(lines[i], new(i == 0 ? indent : 0, top - i * Pitch));
        omittedCount.Area.AnchoredPosition = omittedCount.Area.AnchoredPosition with { Y = top };
        for (var i = usedFaces; i < faces.Count; i++)
            faces[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
    }

    /// <summary>Chooses the most important entries if there is no room for all of them.</summary>
    internal static List<HistoryEntry> Choose(IReadOnlyList<HistoryEntry> deeds, float room, int mostLines = 1)
    {
        List<HistoryEntry> chosen = [.. deeds];
        if (deeds.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // The latest turn is more important than all turns before it. Of two equal entries, the later one is more
        // important.
        foreach (var next in deeds.Reverse().OrderByDescending(static deed => deed.IsDecisive)
            .ThenByDescending(static deed => deed.Round).ThenByDescending(static deed => deed.Weight))
        {
            List<HistoryEntry> more = [.. deeds.Where(deed => deed == next || chosen.Contains(deed))];
            if (chosen.Count == 0 || Fits(more, Scroll))
                chosen = more;
        }
        return chosen;

        bool Fits(List<HistoryEntry> some, float indent) =>
            WidthOf(Arrange(some, room, mostLines, indent), indent) <= room;
    }

    /// <summary>Arranges the entries in one line, or in two lines of about the same length.</summary>
    /// <param name="indent">The width of what is in front of the first entry.</param>
    static List<HistoryEntry>[] Arrange(List<HistoryEntry> deeds, float room, int mostLines, float indent) =>
        mostLines == 1 || deeds.Count < 2 || WidthOf(deeds) + indent <= room ? [deeds]
            : Enumerable.Range(1, deeds.Count - 1).Select(at => new[] { deeds[..at], deeds[at..] })
                .MinBy(lines => WidthOf(lines, indent))!;

    static float WidthOf(List<HistoryEntry>[] lines, float indent) =>
        lines.Select((line, i) => WidthOf(line) + (i == 0 ? indent : 0)).Max();

    static float WidthOf(List<HistoryEntry> line) => PartsOf(line).Sum(static part => part.Width);

    void Draw(List<HistoryEntry> line, Vector2 left)
    {
        foreach (var part in PartsOf(line))
        {
            part.Draw(this, left);
            left.X += part.Width;
        }
    }

    static IEnumerable<HistoryRowPart> PartsOf(List<HistoryEntry> line)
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

    internal HistoryPortrait AddFace(Vector2 left, float width, float scale)
    {
        var face = Next(faces, ref usedFaces, () =>
        {
            var made = HistoryPortrait.AddTo(row.Object, HistoryRowPart.FaceSize, card => onCardPressed?.Invoke(card));
            (made.EnlargedCard, made.Explain) = (enlargedCard?.Area, explain);
            return made;
        });
        // What hangs on the right side of a face lies over the next one.
        face.Object.SiblingIndex = 0;
        face.Area.At(new(0, 0.5f), left + new Vector2(width / 2, Lift), new(HistoryRowPart.FaceSize), new(0.5f));
        face.Get<HoverAnimation>()!.RestingScale = scale;
        face.NumberScale = numberScale;
        return face;
    }

    internal Image AddSign(Vector2 place, Vector2 size)
    {
        var sign = Next(signs, ref usedSigns, () =>
        {
            var made = row.Object.AddIcon(HistoryEntry.TargetIcon);
            made.Object.Add<Tooltip>();
            return made;
        });
        sign.Area.At(new(0, 0.5f), place, size, new(0.5f));
        return sign;
    }

    static T Next<T>(List<T> parts, ref int used, Func<T> make) where T : Component
    {
        if (used == parts.Count)
            parts.Add(make());
        var part = parts[used++];
        part.Object.SetActive(true);
        return part;
    }

    protected override void Update() =>
        ShowPointedCard(IsReadable ? faces.Find(static face => face.CardUnderPointer is not null) : null);

    protected override void OnDisable() => ShowPointedCard(null);

    void ShowPointedCard(HistoryPortrait? face)
    {
        if (enlargedCard is null || face?.CardUnderPointer == shownCard)
            return;
        shownCard = face?.CardUnderPointer;
        enlargedCard.Object.SetActive(face is not null);
        if (face is null)
            return;
        var x = this.Area.FromScreen(face.Area.ToScreen(face.Area.Rect.Center))?.X ?? 0;
        enlargedCard.Area.At(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        enlargedCard.RenderCard(shownCard!.Value).Forget();
    }

    /// <summary>Places the row in the centre of its parent.</summary>
    /// <param name="widest">
    /// If the row is wider than this, it gets smaller first, then it gets a second line, and then some entries are left
    /// out.
    /// </param>
    /// <param name="onCardPressed">Null if the cards cannot be read.</param>
    /// <param name="explain">Explains the keywords of a card.</param>
    internal static HistoryRow AddTo(
        SceneObject parent, float widest, Action<CardID>? onCardPressed = null, Func<CardID, string>? explain = null)
    {
        var place = parent.AddArea("Deeds");
        place.At(new(0.5f), default, new(widest, Height), new(0.5f));
        return place.Object.Add<HistoryRow>(historyRow =>
        {
            (historyRow.availableWidth, historyRow.onCardPressed, historyRow.explain) =
                (widest, onCardPressed, explain ?? historyRow.explain);
            historyRow.row = place.Object.AddArea("Row");
            historyRow.row.At(new(0.5f), default, new(widest, Height), new(0.5f));
            historyRow.omittedCount = historyRow.row.Object.AddText("", TextStyle.Heading with { Size = 40 });
            historyRow.omittedCount.Area.At(new(0, 0.5f), new(70, 0), new(HistoryRowPart.FaceSize), new(0.5f));
            historyRow.omittedCount.Object.Add<Tooltip>().Text = LocIDs.Battle_MoreInScroll;
            var sign = historyRow.omittedCount.Object.AddIcon("scroll-unfurled");
            sign.Color = Tone.Plum.Middle;
            sign.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            historyRow.emptyText =
                historyRow.row.Object.AddLabel(LocIDs.Battle_DidNothing, TextStyle.Heading with { Size = 42 });
            if (onCardPressed is null)
                return;
            historyRow.enlargedCard = CardViews.Menu(CardQuality.High, fadeIn: false)
                .Instantiate<CardRenderUI>(place.Object);
            historyRow.enlargedCard.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            historyRow.enlargedCard.Object.SetActive(false);
        });
    }
}
