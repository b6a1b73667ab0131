namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Deeds from left to right, each with whom it has reached and what came of it, in a second line where there are many. It hangs on any
/// screen, also when the match is over.
/// </summary>
sealed class DeedRow : Component
{
    public const float Height = 88;

    public const float SmallestScale = 0.68f;

    const float Pitch = 98, Face = 72, Sign = 40, Gap = 26, Lift = 7, Pair = 32, Scroll = 116, Again = 0.6f;

    static readonly Vector2 CardSize = new(300, 420);
    static readonly Color Cut = Color.Parse("#B89A78");

    readonly List<HistoryFace> faces = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    UILocLabelTextMesh nothing = null!, scroll = null!;
    CardRenderUI? read;
    CardID? shownCard;
    Action<CardID>? onCardPressed;
    Func<CardID, string> explain = static _ => "";
    float widest;
    int usedFaces, usedSigns;

    public int MostLines { get; set; } = 1;

    /// <summary>Up to this scale two lines are drawn, though they may be short, where there is not much room above them.</summary>
    public float LargestOfTwo { get; set; } = 1;

    /// <summary>How much room it uses.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>A portrait on which the pointer rests shows its card, as those of the hand do, unless the player is busy.</summary>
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

    /// <summary>As many as there is room for, in their order. The whole scroll has the others.</summary>
    internal static List<Deed> Choose(IReadOnlyList<Deed> deeds, float room, int mostLines = 1)
    {
        List<Deed> chosen = [.. deeds];
        if (deeds.Count == 0 || Fits(chosen, 0))
            return chosen;
        chosen.Clear();
        // Of two alike the latter counts more, and the last turn more than all before it.
        foreach (var next in deeds.Reverse().OrderByDescending(static deed => deed.IsDecisive).ThenByDescending(static deed => deed.Round).ThenByDescending(static deed => deed.Weight))
        {
            List<Deed> more = [.. deeds.Where(deed => deed == next || chosen.Contains(deed))];
            if (chosen.Count == 0 || Fits(more, Scroll))
                chosen = more;
        }
        return chosen;

        bool Fits(List<Deed> some, float indent) => WidthOf(Arrange(some, room, mostLines, indent), indent) <= room;
    }

    /// <summary>In one line, or in two of about the same length.</summary>
    /// <param name="indent">What stands before the first.</param>
    static List<Deed>[] Arrange(List<Deed> deeds, float room, int mostLines, float indent) =>
        mostLines == 1 || deeds.Count < 2 || WidthOf(deeds) + indent <= room ? [deeds]
            : Enumerable.Range(1, deeds.Count - 1).Select(at => new[] { deeds[..at], deeds[at..] }).MinBy(lines => WidthOf(lines, indent))!;

    protected override void Update() => ReadPointed(IsReadable ? faces.Find(static face => face.Pointed is not null) : null);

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

    static float WidthOf(List<Deed>[] lines, float indent) => lines.Select((line, i) => WidthOf(line) + (i == 0 ? indent : 0)).Max();

    static float WidthOf(List<Deed> deeds) => deeds.Count == 0 ? 0 : deeds.Sum(WidthOf) + (deeds[^1].Round - deeds[0].Round) * Gap;

    static float WidthOf(Deed deed) => (deed.Power is null ? 0 : Face) + (deed.IsInHand ? Sign : 0)
        + (deed.Actor is { } actor ? WidthOf(actor) : 0) + (deed.Holder is { } holder ? WidthOf(holder) : 0) + deed.Reached.Sum(WidthOf) + (HasSign(deed) ? Sign : 0)
        + (deed.Brought.Count > 0 ? Sign : 0) + (StandsAgain(deed) ? (Gap + Face) * Again : 0) + deed.Brought.Sum(WidthOf) + Gap;

    /// <summary>Who has a change of both numbers needs room for them.</summary>
    static float WidthOf(Participant who) => who.Told is { attack: not 0, life: not 0 } ? Face + Pair : Face;

    static bool HasActor(Deed deed) => deed.Actor is not null || deed.Power is not null;

    /// <summary>Who has brought somebody along stands before him, and not another whom he has reached besides: small, since he has done it all at once.</summary>
    static bool StandsAgain(Deed deed) => deed.Brought.Count > 0 && deed.Reached.Count > 0 && HasActor(deed);

    /// <summary>A card that only comes to the table needs none.</summary>
    static bool HasSign(Deed deed) => deed.Reached.Count > 0 || !HasActor(deed);

    void Draw(List<Deed> line, Vector2 pen)
    {
        for (var i = 0; i < line.Count; i++)
        {
            if (i > 0 && line[i].Round > line[i - 1].Round)
            {
                DrawCut(pen);
                pen.X += Gap;
            }
            Draw(line[i], pen);
            pen.X += WidthOf(line[i]);
        }
    }

    /// <summary>Between what happened in one turn of the opponent and in the next.</summary>
    void DrawCut(Vector2 pen)
    {
        var cut = NextSign();
        (cut.Sprite, cut.PreserveAspect, cut.Color, cut.Object.LocalAngles, cut.RaycastTarget) = (Sprite.White, false, Cut, default, false);
        cut.Area.At(new(0, 0.5f), pen, new(5, Height - 22), new(0.5f));
    }

    void Draw(Deed deed, Vector2 pen)
    {
        if (deed.IsInHand)
            AddSign(deed.Icon, deed.Color, 44);
        if (deed.Actor is { } actor)
            NextFace(WidthOf(actor)).Show(actor);
        else
            ShowPower();
        if (deed.Holder is { } holder)
            NextFace(WidthOf(holder)).Show(holder);
        if (HasSign(deed) && HasActor(deed) && !deed.IsBlow)
            // The arrow is drawn pointing down.
            AddSign(Deed.Reaching, Color.Ink, 28, angle: 90);
        else if (HasSign(deed))
            AddSign(deed.Icon, deed.Color, 40);
        foreach (var reached in deed.Reached)
            NextFace(WidthOf(reached)).Show(reached);
        if (StandsAgain(deed))
        {
            pen.X += Gap * Again;
            if (deed.Actor is { } bringer)
                NextFace(Face, Again).Show(bringer with { Told = new(bringer.Told.who) });
            else
                ShowPower(Again);
        }
        if (deed.Brought.Count > 0)
            AddSign(Deed.Bringing, Tone.Green.Deep, 30);
        foreach (var brought in deed.Brought)
            NextFace(WidthOf(brought)).Show(brought);

        void ShowPower(float scale = 1)
        {
            if (deed.Power is { } power)
                NextFace(Face, scale).Show(power);
        }

        void AddSign(string icon, Color color, float size, float angle = 0)
        {
            var sign = NextSign();
            (sign.Sprite, sign.Color, sign.PreserveAspect, sign.Object.LocalAngles) = (Painted.Icon(icon), color, true, new(0, 0, angle));
            sign.Area.At(new(0, 0.5f), pen + new Vector2(Sign / 2, Lift), new(size), new(0.5f));
            // All others are explained by those between whom they stand.
            sign.RaycastTarget = icon is Deed.Course or Deed.Hand;
            sign.Get<Tooltip>()!.Text = icon == Deed.Hand ? LocIDs.Battle_FromHand : LocIDs.Battle_ByItself;
            pen.X += Sign;
        }

        HistoryFace NextFace(float width, float scale = 1)
        {
            width *= scale;
            var face = Next(faces, ref usedFaces, () =>
            {
                var made = HistoryFace.AddTo(row.Object, Face, card => onCardPressed?.Invoke(card));
                (made.Reader, made.Explain) = (read?.Area, explain);
                return made;
            });
            // What hangs on his right side lies over the next one.
            face.Object.SiblingIndex = 0;
            face.Area.At(new(0, 0.5f), pen + new Vector2(width / 2, Lift), new(Face), new(0.5f));
            face.Get<Lift>()!.Rest = scale;
            pen.X += width;
            return face;
        }
    }

    Image NextSign() => Next(signs, ref usedSigns, () =>
    {
        var sign = row.Object.AddIcon(Deed.Reaching);
        sign.Object.Add<Tooltip>();
        return sign;
    });

    static T Next<T>(List<T> parts, ref int used, Func<T> make) where T : Component
    {
        if (used == parts.Count)
            parts.Add(make());
        var part = parts[used++];
        part.Object.SetActive(true);
        return part;
    }

    /// <summary>In the middle of its parent, until told otherwise.</summary>
    /// <param name="widest">How much room there is. More deeds become smaller first, then they begin another line, and then some are left out.</param>
    /// <param name="onCardPressed">None where its cards cannot be read.</param>
    /// <param name="explain">What the words of a card mean.</param>
    internal static DeedRow AddTo(SceneObject parent, float widest, Action<CardID>? onCardPressed = null, Func<CardID, string>? explain = null)
    {
        var place = parent.AddArea("Deeds");
        place.At(new(0.5f), default, new(widest, Height), new(0.5f));
        return place.Object.Add<DeedRow>(made =>
        {
            (made.widest, made.onCardPressed, made.explain) = (widest, onCardPressed, explain ?? made.explain);
            made.row = place.Object.AddArea("Row");
            made.row.At(new(0.5f), default, new(widest, Height), new(0.5f));
            made.scroll = made.row.Object.AddText("", TypeStyle.Heading with { Size = 40 });
            made.scroll.Area.At(new(0, 0.5f), new(70, 0), new(Face), new(0.5f));
            made.scroll.Object.Add<Tooltip>().Text = LocIDs.Battle_MoreInScroll;
            var sign = made.scroll.Object.AddIcon("scroll-unfurled");
            sign.Color = Tone.Plum.Middle;
            sign.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            made.nothing = made.row.Object.AddLabel(LocIDs.Battle_DidNothing, TypeStyle.Heading with { Size = 42 });
            if (onCardPressed is null)
                return;
            made.read = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(place.Object);
            made.read.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            made.read.Object.SetActive(false);
        });
    }
}
