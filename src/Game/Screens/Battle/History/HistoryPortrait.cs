using SkiaSharp;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// The portrait of a card, hero or power in the history of a match. A number and signs show what has changed.
/// </summary>
sealed class HistoryPortrait : Component
{
    /// <summary>The height of the number, relative to the size of the portrait.</summary>
    const float NumberHeight = 0.6f;

    static readonly Color RemovedColor = Color.Parse("#FFF2F0").WithAlpha(0.8f);

    readonly Image[] signs = new Image[2];
    Painting picture = null!;
    CreatureFace hero = null!;
    SceneObject cross = null!;
    UILocLabelTextMesh numberText = null!;
    Image numberSign = null!;
    Button button = null!;
    PortraitTooltip tooltip = null!;

    public CardID Card { get; private set; }

    public bool HasCard => Card != NoCard;

    /// <summary>The area that shows the whole card while the pointer rests on the portrait.</summary>
    public RectTransform? EnlargedCard { get; set; }

    public Func<CardID, string> ExplainKeywords { get; set; } = static _ => "";

    /// <summary>Enlarges the number, so that it can be read even on a small portrait.</summary>
    public float NumberScale
    {
        set
        {
            numberText.Object.LocalScale = new(value);
            // The sign behind the number grows less, because it covers the portrait.
            numberSign.Object.LocalScale = new(MathF.Sqrt(value));
        }
    }

    /// <summary>The card of this portrait if the pointer rests on it, or null.</summary>
    public CardID? CardUnderPointer =>
        Object.IsActive && HasCard && button.State == SelectableState.Hovered ? Card : null;

    public void Show(Participant participant)
    {
        Card = participant.Card;
        hero.Object.SetActive(participant.IsHero);
        picture.Object.SetActive(!participant.IsHero);
        if (!participant.IsHero)
            picture.Artwork =
                HistoryMedal.Create(participant.SideColor, CardService.instance.GetRequiredUICardData(Card));
        else if (participant.HeroLook is { } look)
        {
            hero.CreateArtwork = face => new HeroFlag(participant.SideColor, face);
            hero.Show(look);
        }
        tooltip.ComposeText = () =>
            Tooltip.JoinLines(OutcomeExplanation.Explain(participant.Outcome), HasCard ? ExplainKeywords(Card) : "");
        ShowChanges(participant.Outcome);
    }

    public void Show(RuntimePower power)
    {
        Card = NoCard;
        tooltip.ComposeText = () =>
            Tooltip.FormatNameAndText(KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
                KorvuStringGenerator.GetPowerDesc(power.korvuPowerID, power));
        hero.Object.SetActive(false);
        picture.Object.SetActive(true);
        picture.Artwork = HudSide.CreatePowerMedal(power.powerReference);
        ShowChanges(default);
    }

    void ShowChanges(Outcome outcome)
    {
        var isRemoved = outcome.cardChange == CardChange.Removed;
        // The cross is in the right corner, so the sign in the left corner is used first.
        (isRemoved ? [.. signs.Reverse()] : signs).Show(outcome.OtherIcons);
        cross.SetActive(isRemoved);
        picture.Color = isRemoved ? RemovedColor : Color.White;
        outcome.WriteTo(numberText);
        numberSign.Object.SetActive(outcome.NumberIcon is not null);
        numberSign.Sprite = outcome.NumberIcon ?? Sprite.White;
        button.IsInteractable = HasCard;
        tooltip.EnlargedCard = HasCard ? EnlargedCard : null;
    }

    /// <param name="numberDrop">How far the number hangs below the portrait, relative to the portrait's size.</param>
    /// <param name="numberOverhang">How far a long number reaches beyond both sides of the portrait.</param>
    /// <param name="numberSignSize">The size of the sign behind the number, relative to the portrait's size.</param>
    internal static HistoryPortrait AddTo(SceneObject parent, float size, Action<CardID> onPress,
        float numberDrop = 0.32f, float numberOverhang = 16, float numberSignSize = 0.84f)
    {
        var area = parent.AddArea("Face");
        area.SizeDelta = new(size);
        return area.Object.Add<HistoryPortrait>(portrait =>
        {
            portrait.picture = area.Object.AddPainting(new Medal("paw-print", Color.White), "Ground");
            portrait.picture.Area.Fill();
            portrait.hero = CreatureFace.AddTo(area.Object, size);
            portrait.hero.Area.Fill();
            portrait.hero.Get<Painting>()!.IsRaycastTarget = true;
            portrait.cross = area.Object.AddCustomPainting(PaintCross, 6, "Cross").Object;
            // The cross is in a corner, so that the face stays visible.
            var cornerOffset = -size * 0.14f;
            RectTransform.Of(portrait.cross).Place(
                Vector2.One, new(cornerOffset, cornerOffset), new(size * 0.34f), new(0.5f));
            // The tooltip also explains the signs and the number, so they react to the pointer.
            for (var i = 0; i < portrait.signs.Length; i++)
            {
                portrait.signs[i] = area.Object.AddIcon("card-draw");
                (portrait.signs[i].Color, portrait.signs[i].IsRaycastTarget) = (Color.White, true);
                portrait.signs[i].Area.Place(
                    new(1 - i, 1), new(size * (i - 0.5f) * 0.2f, cornerOffset), new(size * 0.56f), new(0.5f));
            }
            // This sign is behind the number and shows what it counts, for example life.
            portrait.numberSign = area.Object.AddIcon("card-draw");
            (portrait.numberSign.Color, portrait.numberSign.IsRaycastTarget) = (Color.White, true);
            portrait.numberSign.Area.Place(
                new(0.5f, 0), new(0, size * (NumberHeight / 2 - numberDrop)), new(size * numberSignSize), new(0.5f));
            portrait.numberText = area.Object.AddText("", TextStyle.Number with { Size = size * 0.56f });
            portrait.numberText.TextMesh.SmallestSize = size * 0.3f;
            portrait.numberText.TextMesh.IsRaycastTarget = true;
            portrait.numberText.Area.FillPart(Vector2.Zero, new(1, 0), -numberOverhang,
                -size * numberDrop, -numberOverhang,
                size * (numberDrop - NumberHeight));
            portrait.button = area.Object.Add<Button>();
            portrait.button.OnClick += () => onPress(portrait.Card);
            portrait.tooltip = area.Object.Add<PortraitTooltip>();
            area.Object.Add<HoverAnimation>();
        });
    }

    static void PaintCross(SKCanvas canvas, SKRect area)
    {
        using var lines = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Top);
            path.LineTo(area.Right, area.Bottom);
            path.MoveTo(area.Right, area.Top);
            path.LineTo(area.Left, area.Bottom);
        });
        canvas.DrawStrikeOut(lines);
    }
}
