namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Deeds from left to right, in a second line where there are many. The row hangs on any screen, also when the match is
/// over.
/// </summary>
sealed class DeedRow : Component
{
    public const float Height = 88, SmallestScale = 0.68f;

    /// <summary>Faces and signs stand a little higher than the middle, since numbers hang below them.</summary>
    public const float Lift = 7;

    const float Pitch = 98, Gap = 26, Scroll = 116;

    static readonly Vector2 CardSize = new(300, 420);

    readonly List<HistoryFace> faces = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    UILocLabelTextMesh nothing = null!, scroll = null!;
    CardRenderUI? read;
    CardID? shownCard;
    Action<CardID>? onCardPressed;
    Func<CardID, string> explain = static _ => "";
    float widest, numberScale = 1;
    int usedFaces, usedSigns;

    public int MostLines { get; set; } = 1;

    /// <summary>The largest scale of two lines, for places without much room above them.</summary>
    public float LargestOfTwo { get; set; } = 1;

    /// <summary>How much room it uses.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether a face shows its card below the pointer. It does not while the player is busy.</summary>
    public bool IsReadable { get; set; } = true;

    public void Show(IReadOnlyList<Deed> deeds)
    {
        var shown = Choose(deeds, widest / SmallestScale, MostLines);
        var missing = deeds.Count - shown.Count;
        (usedFaces, usedSigns) = (0, 0);
        scroll.Object.SetActive(missing > 0);
        scroll.SetTextDirectly($"+{missing}");
        nothing.Object.SetActive(deeds.Count == 0);
        var indent = deeds.Count == 0 ? nothing.TextMesh.SizeFor(widest).X + Gap : missing > 0 ? Scroll : 0;
        var lines = Arrange(shown, widest / SmallestScale, MostLines, indent);
        var (width, height) = (WidthOf(lines, indent) - Gap, Height + (lines.Length - 1) * Pitch);
        var scale = MathF.Min(lines.Length > 1 ? LargestOfTwo : 1, widest / width);
        // Numbers keep their size when the row gets smaller.
        numberScale = MathF.Max(1, 1 / (scale * Object.LocalScale.X));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(width, height);
        Size = new(width * scale, MathF.Max(Height, height * scale));
        this.Area.SizeDelta = this.Area.SizeDelta with { Y = Size.Y };
        var top = (lines.Length - 1) * Pitch / 2;
        for (var i = 0; i < lines.Length; i++)
            Draw(lines[i], new(i == 0 ? indent : 0, top - i * Pitch));
        scroll.Area.AnchoredPosition = scroll.Area.AnchoredPosition with { Y = top };
        for (var i = usedFaces; i < faces.Count; i++)
            faces[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
    }

    /// <summary>Chooses as many deeds as there is room for. The whole scroll has the others.</summary>
    internal static List<Deed> Choose(IReadOnlyList<Deed> deeds, float room, int mostLines = 1)
    {
        List<Deed> chosen = [.. deeds];
        if (deeds.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // The last turn counts more than all before it, and of two equal deeds the later one.
        foreach (var next in deeds.Reverse().OrderByDescending(static deed => deed.IsDecisive)
            .ThenByDescending(static deed => deed.Round).ThenByDescending(static deed => deed.Weight))
        {
            List<Deed> more = [.. deeds.Where(deed => deed == next || chosen.Contains(deed))];
            if (chosen.Count == 0 || Fits(more, Scroll))
                chosen = more;
        }
        return chosen;

        bool Fits(List<Deed> some, float indent) => WidthOf(Arrange(some, room, mostLines, indent), indent) <= room;
    }

    /// <summary>In one line, or in two of about the same length.</summary>
    /// <param name="indent">The width of what stands before the first deed.</param>
    static List<Deed>[] Arrange(List<Deed> deeds, float room, int mostLines, float indent) =>
        mostLines == 1 || deeds.Count < 2 || WidthOf(deeds) + indent <= room ? [deeds]
            : Enumerable.Range(1, deeds.Count - 1).Select(at => new[] { deeds[..at], deeds[at..] })
                .MinBy(lines => WidthOf(lines, indent))!;

    static float WidthOf(List<Deed>[] lines, float indent) =>
        lines.Select((line, i) => WidthOf(line) + (i == 0 ? indent : 0)).Max();

    static float WidthOf(List<Deed> line) => PartsOf(line).Sum(static part => part.Width);

    void Draw(List<Deed> line, Vector2 left)
    {
        foreach (var part in PartsOf(line))
        {
            part.Draw(this, left);
            left.X += part.Width;
        }
    }

    static IEnumerable<DeedPart> PartsOf(List<Deed> line)
    {
        for (var i = 0; i < line.Count; i++)
        {
            if (i > 0 && line[i].Round > line[i - 1].Round)
                yield return DeedPart.Cut(Gap);
            foreach (var part in line[i].Parts)
                yield return part;
            yield return DeedPart.Gap(Gap);
        }
    }

    internal HistoryFace AddFace(Vector2 left, float width, float scale)
    {
        var face = Next(faces, ref usedFaces, () =>
        {
            var made = HistoryFace.AddTo(row.Object, DeedPart.FaceSize, card => onCardPressed?.Invoke(card));
            (made.Reader, made.Explain) = (read?.Area, explain);
            return made;
        });
        // What hangs on the right side of a face lies over the next one.
        face.Object.SiblingIndex = 0;
        face.Area.At(new(0, 0.5f), left + new Vector2(width / 2, Lift), new(DeedPart.FaceSize), new(0.5f));
        face.Get<HoverAnimation>()!.RestingScale = scale;
        face.NumberScale = numberScale;
        return face;
    }

    internal Image AddSign(Vector2 place, Vector2 size)
    {
        var sign = Next(signs, ref usedSigns, () =>
        {
            var made = row.Object.AddIcon(Deed.Reaching);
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
        ReadPointed(IsReadable ? faces.Find(static face => face.Pointed is not null) : null);

    protected override void OnDisable() => ReadPointed(null);

    void ReadPointed(HistoryFace? face)
    {
        if (read is null || face?.Pointed == shownCard)
            return;
        shownCard = face?.Pointed;
        read.Object.SetActive(face is not null);
        if (face is null)
            return;
        var x = this.Area.FromScreen(face.Area.ToScreen(face.Area.Rect.Center))?.X ?? 0;
        read.Area.At(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        read.RenderCard(shownCard!.Value).Forget();
    }

    /// <summary>Places the row in the middle of its parent.</summary>
    /// <param name="widest">
    /// How much room there is. A longer row becomes smaller first, then it gets a second line, and then some deeds are
    /// left out.
    /// </param>
    /// <param name="onCardPressed">None where the cards cannot be read.</param>
    /// <param name="explain">What the words of a card mean.</param>
    internal static DeedRow AddTo(
        SceneObject parent, float widest, Action<CardID>? onCardPressed = null, Func<CardID, string>? explain = null)
    {
        var place = parent.AddArea("Deeds");
        place.At(new(0.5f), default, new(widest, Height), new(0.5f));
        return place.Object.Add<DeedRow>(made =>
        {
            (made.widest, made.onCardPressed, made.explain) = (widest, onCardPressed, explain ?? made.explain);
            made.row = place.Object.AddArea("Row");
            made.row.At(new(0.5f), default, new(widest, Height), new(0.5f));
            made.scroll = made.row.Object.AddText("", TextStyle.Heading with { Size = 40 });
            made.scroll.Area.At(new(0, 0.5f), new(70, 0), new(DeedPart.FaceSize), new(0.5f));
            made.scroll.Object.Add<Tooltip>().Text = LocIDs.Battle_MoreInScroll;
            var sign = made.scroll.Object.AddIcon("scroll-unfurled");
            sign.Color = Tone.Plum.Middle;
            sign.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            made.nothing = made.row.Object.AddLabel(LocIDs.Battle_DidNothing, TextStyle.Heading with { Size = 42 });
            if (onCardPressed is null)
                return;
            made.read = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(place.Object);
            made.read.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            made.read.Object.SetActive(false);
        });
    }
}
