using Korvu.Cards;
using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>
/// Deeds from left to right, each with whom it has reached and what came of it. It hangs on any screen, also when the match is over.
/// </summary>
sealed class DeedRow : Component
{
    public const float Height = 88;

    const float Face = 72, Sign = 40, Gap = 26, Lift = 7, Pair = 32, Earlier = 116, SmallestScale = 0.64f;

    static readonly Vector2 CardSize = new(300, 420);
    static readonly Color Cut = Color.Parse("#B89A78");

    readonly List<HistoryFace> faces = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    UILocLabelTextMesh nothing = null!, earlier = null!;
    CardRenderUI read = null!;
    CardID? shownCard;
    Action<CardID> onCardPressed = null!;
    float widest;
    int usedFaces, usedSigns;

    /// <summary>How much of its width is in use.</summary>
    public float Width { get; private set; }

    /// <summary>A portrait on which the pointer rests shows its card, as those of the hand do, unless the player is busy.</summary>
    public bool IsReadable { get; set; } = true;

    public void Show(IReadOnlyList<Deed> deeds)
    {
        // The latest ones count most, and the whole scroll has the others.
        var first = 0;
        while (first < deeds.Count - 1 && deeds.Skip(first).Sum(WidthOf) > widest / SmallestScale - (first > 0 ? Earlier : 0))
            first++;
        (usedFaces, usedSigns) = (0, 0);
        earlier.Object.SetActive(first > 0);
        earlier.SetTextDirectly($"+{first}");
        nothing.Object.SetActive(deeds.Count == 0);
        var pen = deeds.Count == 0 ? nothing.TextMesh.SizeFor(widest).X + Gap : first > 0 ? Earlier : 0;
        foreach (var deed in deeds.Skip(first))
        {
            if (deed.IsInNextTurn)
                DrawCut(pen);
            Draw(deed, pen + (deed.IsInNextTurn ? Gap : 0));
            pen += WidthOf(deed);
        }
        for (var i = usedFaces; i < faces.Count; i++)
            faces[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
        var scale = MathF.Min(1, widest / (pen - Gap));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(pen - Gap, Height);
        Width = (pen - Gap) * scale;
    }

    protected override void Update() => ReadPointed(IsReadable ? faces.Find(static face => face.Pointed is not null) : null);

    protected override void OnDisable() => ReadPointed(null);

    void ReadPointed(HistoryFace? face)
    {
        if (face?.Pointed == shownCard)
            return;
        shownCard = face?.Pointed;
        read.Object.SetActive(face is not null);
        if (face is null)
            return;
        var x = this.Area.FromScreen(face.Area.ToScreen(face.Area.Rect.Center))?.X ?? 0;
        read.Area.At(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        read.RenderCard(shownCard!.Value).Forget();
    }

    static float WidthOf(Deed deed) => (deed.IsInNextTurn ? Gap : 0) + (deed.Power is null ? 0 : Face)
        + (deed.Actor is { } actor ? WidthOf(actor) : 0) + deed.Reached.Sum(WidthOf) + (HasSign(deed) ? Sign : 0) + Gap;

    /// <summary>Who has a change of both numbers needs room for them.</summary>
    static float WidthOf(Participant who) => who.Told is { attack: not 0, life: not 0 } ? Face + Pair : Face;

    static bool HasActor(Deed deed) => deed.Actor is not null || deed.Power is not null;

    /// <summary>A card that only comes to the table needs none.</summary>
    static bool HasSign(Deed deed) => deed.Reached.Count > 0 || !HasActor(deed);

    /// <summary>Between what happened in one turn of the opponent and in the next.</summary>
    void DrawCut(float pen)
    {
        var cut = Next(signs, ref usedSigns, () => row.Object.AddIcon("plain-arrow"));
        (cut.Sprite, cut.PreserveAspect, cut.Color, cut.Object.LocalAngles) = (Sprite.White, false, Cut, default);
        cut.Area.At(new(0, 0.5f), new(pen, 0), new(5, Height - 22), new(0.5f));
    }

    void Draw(Deed deed, float pen)
    {
        if (deed.Actor is { } actor)
            NextFace(WidthOf(actor)).Show(actor);
        else if (deed.Power is { } power)
            NextFace(Face).Show(power);
        if (HasSign(deed))
        {
            var sign = Next(signs, ref usedSigns, () => row.Object.AddIcon("plain-arrow"));
            var isArrow = HasActor(deed) && !deed.IsBlow;
            (sign.Sprite, sign.Color) = isArrow ? (Painted.Icon("plain-arrow"), Color.Ink) : (Painted.Icon(deed.Icon), deed.Color);
            sign.PreserveAspect = true;
            // The arrow is drawn pointing down.
            sign.Object.LocalAngles = new(0, 0, isArrow ? 90 : 0);
            sign.Area.At(new(0, 0.5f), new(pen + Sign / 2, Lift), new(isArrow ? 28 : 40), new(0.5f));
            pen += Sign;
        }
        foreach (var reached in deed.Reached)
            NextFace(WidthOf(reached)).Show(reached);

        HistoryFace NextFace(float width)
        {
            var face = Next(faces, ref usedFaces, () => HistoryFace.AddTo(row.Object, Face, card => onCardPressed(card)));
            face.Area.At(new(0, 0.5f), new(pen + width / 2, Lift), new(Face), new(0.5f));
            pen += width;
            return face;
        }
    }

    static T Next<T>(List<T> parts, ref int used, Func<T> make) where T : Component
    {
        if (used == parts.Count)
            parts.Add(make());
        var part = parts[used++];
        part.Object.SetActive(true);
        return part;
    }

    /// <summary>In the middle of its parent, until told otherwise.</summary>
    /// <param name="widest">How much room there is. More deeds become smaller first, and then the earliest are left out.</param>
    internal static DeedRow AddTo(SceneObject parent, float widest, Action<CardID> onCardPressed)
    {
        var place = parent.AddArea("Deeds");
        place.At(new(0.5f), default, new(widest, Height), new(0.5f));
        return place.Object.Add<DeedRow>(made =>
        {
            (made.widest, made.onCardPressed) = (widest, onCardPressed);
            made.row = place.Object.AddArea("Row");
            made.row.At(new(0.5f), default, new(widest, Height), new(0.5f));
            made.earlier = made.row.Object.AddText("", TypeStyle.Heading with { Size = 40 });
            made.earlier.Area.At(new(0, 0.5f), new(70, 0), new(Face), new(0.5f));
            var scroll = made.earlier.Object.AddIcon("scroll-unfurled");
            scroll.Color = Tone.Plum.Middle;
            scroll.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            made.nothing = made.row.Object.AddLabel(LocIDs.Battle_DidNothing, TypeStyle.Heading with { Size = 42 });
            made.read = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(place.Object);
            made.read.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            made.read.Object.SetActive(false);
        });
    }
}
