using SkiaSharp;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows the portrait of a card or hero in the colour of its side, with its changes.</summary>
sealed class HistoryPortrait : Component
{
    /// <summary>As a share of the face's size.</summary>
    const float NumberHeight = 0.6f;

    static readonly Color DefeatedColor = Color.Parse("#FFF2F0").WithAlpha(0.8f);

    readonly Image[] signs = new Image[2];
    Painting ground = null!;
    CreatureFace hero = null!;
    SceneObject cross = null!;
    UILocLabelTextMesh change = null!;
    Image unit = null!;
    Button button = null!;
    PortraitTooltip tooltip = null!;

    public CardID Card { get; private set; }

    public bool HasCard => Card != NoCard;

    /// <summary>The area that shows the whole card while the pointer rests on the face.</summary>
    public RectTransform? EnlargedCard { get; set; }

    /// <summary>Explains the keywords of a card.</summary>
    public Func<CardID, string> Explain { get; set; } = static _ => "";

    /// <summary>Enlarges the number, so that it can be read when the face itself is shown small.</summary>
    public float NumberScale
    {
        set
        {
            change.Object.LocalScale = new(value);
            // The sign behind the number grows less, because it covers the face.
            unit.Object.LocalScale = new(MathF.Sqrt(value));
        }
    }

    /// <summary>The card, while the pointer rests on it.</summary>
    public CardID? CardUnderPointer =>
        Object.IsActive && HasCard && button.State == SelectableState.Hovered ? Card : null;

    public void Show(Participant who)
    {
        Card = who.Card;
        hero.Object.SetActive(who.IsHero);
        ground.Object.SetActive(!who.IsHero);
        if (!who.IsHero)
            ground.Artwork = HistoryMedal.Of(who.Dye, CardService.instance.GetShownCard(Card));
        else if (who.Look is { } look)
        {
            hero.CreateArtwork = picture => new HeroFlag(who.Dye, picture);
            hero.Show(look);
        }
        tooltip.ComposeText = () => Tooltip.JoinLines(OutcomeWords.Explain(who.Told), HasCard ? Explain(Card) : "");
        ShowChanges(who.Told);
    }

    public void Show(RuntimePower power)
    {
        Card = NoCard;
        tooltip.ComposeText = () =>
            Tooltip.FormatNameAndText(KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
                KorvuStringGenerator.GetPowerDesc(power.korvuPowerID, power));
        hero.Object.SetActive(false);
        ground.Object.SetActive(true);
        ground.Artwork = HudSide.PowerMedal(power.powerReference);
        ShowChanges(default);
    }

    void ShowChanges(Outcome told)
    {
        var hasFallen = told.cardChange == CardChange.Removed;
        // The cross takes the first place.
        (hasFallen ? [.. signs.Reverse()] : signs).Show(told.Signs);
        cross.SetActive(hasFallen);
        ground.Color = hasFallen ? DefeatedColor : Color.White;
        told.Write(change);
        unit.Object.SetActive(told.Unit is not null);
        unit.Sprite = told.Unit ?? Sprite.White;
        button.Interactable = HasCard;
        tooltip.Card = HasCard ? EnlargedCard : null;
    }

    /// <param name="numberDrop">How far the number hangs below the face, as a share of its size.</param>
    /// <param name="numberOverhang">How far a long number reaches beyond both sides.</param>
    /// <param name="measureSize">The size of the sign behind the number, as a share of the face's size.</param>
    internal static HistoryPortrait AddTo(SceneObject parent, float size, Action<CardID> onPress,
        float numberDrop = 0.32f,
        float numberOverhang = 16, float measureSize = 0.84f)
    {
        var area = parent.AddArea("Face");
        area.SizeDelta = new(size);
        return area.Object.Add<HistoryPortrait>(face =>
        {
            face.ground = area.Object.AddPainting(new Medal("paw-print", Color.White), "Ground");
            face.ground.Area.Fill();
            face.hero = CreatureFace.AddTo(area.Object, size);
            face.hero.Area.Fill();
            face.hero.Get<Painting>()!.RaycastTarget = true;
            face.cross = area.Object.AddDrawing(PaintCross, 6, "Cross").Object;
            // In a corner it leaves the face visible.
            var corner = -size * 0.14f;
            RectTransform.Of(face.cross).At(Vector2.One, new(corner, corner), new(size * 0.34f), new(0.5f));
            // Signs and numbers react to the pointer, because the tooltip explains them, too.
            for (var i = 0; i < face.signs.Length; i++)
            {
                face.signs[i] = area.Object.AddIcon("card-draw");
                (face.signs[i].Color, face.signs[i].RaycastTarget) = (Color.White, true);
                face.signs[i].Area.At(
                    new(1 - i, 1), new(size * (i - 0.5f) * 0.2f, corner), new(size * 0.56f), new(0.5f));
            }
            // The number is on the lower edge, and behind it the sign of what it counts, as on the table.
            face.unit = area.Object.AddIcon("card-draw");
            (face.unit.Color, face.unit.RaycastTarget) = (Color.White, true);
            face.unit.Area.At(
                new(0.5f, 0), new(0, size * (NumberHeight / 2 - numberDrop)), new(size * measureSize), new(0.5f));
            face.change = area.Object.AddText("", TextStyle.Number with { Size = size * 0.56f });
            face.change.TextMesh.SmallestSize = size * 0.3f;
            face.change.TextMesh.RaycastTarget = true;
            face.change.Area.Between(Vector2.Zero, new(1, 0), -numberOverhang, -size * numberDrop, -numberOverhang,
                size * (numberDrop - NumberHeight));
            face.button = area.Object.Add<Button>();
            face.button.OnClick += () => onPress(face.Card);
            face.tooltip = area.Object.Add<PortraitTooltip>();
            area.Object.Add<HoverAnimation>();
        });
    }

    static void PaintCross(SKCanvas canvas, SKRect area)
    {
        using var cross = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Top);
            path.LineTo(area.Right, area.Bottom);
            path.MoveTo(area.Right, area.Top);
            path.LineTo(area.Left, area.Bottom);
        });
        canvas.DrawStrikeOut(cross);
    }
}
