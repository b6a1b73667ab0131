/*
 * Shows one participant or power of a history entry as a picture with a number, change icons and a
 * cross for a removal. AddTo builds the parts once, and each call of Show fills them again, so a
 * portrait can be reused for something else. Both overloads of Show set Card first and end in
 * ShowChanges, which reads it to decide whether the portrait can be pressed and has a card to
 * enlarge. HistoryRow polls HoveredCardId to place its enlarged card.
 */
using SkiaSharp;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>A card, hero or power in the history of a match, with a number and icons for what has changed.</summary>
sealed class HistoryPortrait : Component
{
    /// <summary>Relative to the portrait's size.</summary>
    const float NumberHeight = 0.6f;

    static readonly Color RemovedCardTint = Color.Parse("#FFF2F0").WithAlpha(0.8f);

    /// <summary>From right to left.</summary>
    readonly Image[] changeIcons = new Image[2];
    /// <summary>
    /// Fills the same area as heroFace. Show activates one of the two: heroFace for a hero, this
    /// one for a card or a power.
    /// </summary>
    ArtworkImage picture = null!;
    KorvuPortrait heroFace = null!;
    SceneObject cross = null!;
    UILocLabelTextMesh numberText = null!;
    Image numberIcon = null!;
    Button button = null!;
    PortraitTooltip tooltip = null!;

    public CardID Card { get; private set; }

    public bool HasCard => Card != NoCard;

    /// <summary>
    /// Where the card appears enlarged while the pointer is on the portrait. The tooltip is shown beside this area.
    /// </summary>
    public RectTransform? EnlargedCardArea { get; set; }

    public Func<CardID, string> ExplainKeywords { get; set; } = static _ => "";

    /// <summary>
    /// The icon grows only by the square root: a scale of 1.44 enlarges the text by 1.44 but the
    /// icon by 1.2.
    /// </summary>
    public float NumberScale
    {
        set
        {
            numberText.Object.LocalScale = new(value);
            numberIcon.Object.LocalScale = new(MathF.Sqrt(value));
        }
    }

    public CardID? HoveredCardId =>
        Object.IsActive && HasCard && button.State == SelectableState.Hovered ? Card : null;

    public void Show(Participant participant)
    {
        Card = participant.Card;
        heroFace.Object.SetActive(participant.IsHero);
        picture.Object.SetActive(!participant.IsHero);
        if (!participant.IsHero)
            picture.Artwork =
                HistoryCardPicture.Create(participant.PlayerColor, CardService.instance.GetRequiredUICardData(Card));
        else if (participant.OwnerLook is { } look)
        {
            heroFace.CreateArtwork = face => new HeroFlag(participant.PlayerColor, face);
            heroFace.Show(look);
        }
        tooltip.ComposeText = () =>
            Tooltip.JoinNonEmptyLines(OutcomeExplanation.Explain(participant.Outcome),
                HasCard ? ExplainKeywords(Card) : "");
        ShowChanges(participant.Outcome);
    }

    public void Show(RuntimePower power)
    {
        Card = NoCard;
        tooltip.ComposeText = () =>
            Tooltip.FormatNameAndText(KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
                KorvuStringGenerator.GetPowerDesc(power.korvuPowerID, power));
        heroFace.Object.SetActive(false);
        picture.Object.SetActive(true);
        picture.Artwork = HudSide.CreatePowerMedal(power.powerReference);
        // A power has no outcome, but the call is still needed: in a reused portrait, the number,
        // icons, cross and button state of the previous participant would remain.
        ShowChanges(outcome: default);
    }

    void ShowChanges(Outcome outcome)
    {
        var isRemoved = outcome.addOrRemove == AddOrRemove.Removed;
        // A removed card has a cross at the top right, so its first icon goes to the left.
        var icons = isRemoved ? [.. changeIcons.Reverse()] : changeIcons;
        icons.Show(outcome.IconsOfOtherChanges);
        cross.SetActive(isRemoved);
        // Affects cards and powers only, because picture is inactive for a hero: a removed hero
        // just gets the cross. White undoes the tint when the portrait is reused.
        picture.Color = isRemoved ? RemovedCardTint : Color.White;
        outcome.WriteTo(numberText);
        numberIcon.Object.SetActive(outcome.NumberIcon is not null);
        numberIcon.Sprite = outcome.NumberIcon ?? Sprite.White;
        button.IsInteractable = HasCard;
        // Passed on at each Show, so EnlargedCardArea must be set before it.
        tooltip.EnlargedCardArea = HasCard ? EnlargedCardArea : null;
    }

    /// <param name="numberOverhangBelow">
    /// How far the number hangs below the portrait, relative to the portrait's size.
    /// </param>
    /// <param name="numberSideMargin">
    /// In canvas units. Negative, because a long number is wider than the portrait.
    /// </param>
    /// <param name="numberIconSize">Relative to the portrait's size.</param>
    internal static HistoryPortrait AddTo(SceneObject parent, float size, Action<CardID> onPress,
        float numberOverhangBelow = 0.32f, float numberSideMargin = -16, float numberIconSize = 0.84f)
    {
        var area = parent.AddArea("Face");
        area.SizeDelta = new(size);
        return area.Object.Add<HistoryPortrait>(portrait =>
        {
            portrait.picture = area.Object.AddPainting(new Medal("paw-print", Color.White), "Ground");
            portrait.picture.Area.Fill();
            portrait.heroFace = KorvuPortrait.AddTo(area.Object, size);
            portrait.heroFace.Area.Fill();
            // While a hero is shown, picture is inactive, so the face itself must catch the
            // pointer.
            portrait.heroFace.Get<ArtworkImage>()!.IsRaycastTarget = true;
            portrait.cross = area.Object.AddCustomPainting(PaintCross, 6, "Cross").Object;
            var cornerOffset = -size * 0.14f;
            RectTransform.Of(portrait.cross).Place(
                Vector2.One, new(cornerOffset, cornerOffset), new(size * 0.34f), new(0.5f));
            // ShowChanges replaces the pictures of these icons.
            for (var i = 0; i < portrait.changeIcons.Length; i++)
            {
                portrait.changeIcons[i] = area.Object.AddIcon("card-draw");
                (portrait.changeIcons[i].Color, portrait.changeIcons[i].IsRaycastTarget) = (Color.White, true);
                // The first icon is at the top right and the second at the top left. With a size
                // of 100, their middles are 10 units inside the right and the left edge.
                portrait.changeIcons[i].Area.Place(
                    new(1 - i, 1), new(size * (i - 0.5f) * 0.2f, cornerOffset), new(size * 0.56f), new(0.5f));
            }
            portrait.numberIcon = area.Object.AddIcon("card-draw");
            (portrait.numberIcon.Color, portrait.numberIcon.IsRaycastTarget) = (Color.White, true);
            // The icon and the number share a middle. By default it is at 0.6 / 2 - 0.32 = -0.02
            // of the size, just below the portrait's bottom edge, and the text reaches from -0.32
            // to 0.28.
            portrait.numberIcon.Area.Place(
                new(0.5f, 0), new(0, size * (NumberHeight / 2 - numberOverhangBelow)), new(size * numberIconSize),
                new(0.5f));
            portrait.numberText = area.Object.AddText("", TextStyle.Number with { Size = size * 0.56f });
            portrait.numberText.TextMesh.SmallestFontSize = size * 0.3f;
            portrait.numberText.TextMesh.IsRaycastTarget = true;
            portrait.numberText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0),
                numberSideMargin, -size * numberOverhangBelow,
                numberSideMargin, size * (numberOverhangBelow - NumberHeight));
            portrait.button = area.Object.Add<Button>();
            // Card is read at the moment of the press, so the handler stays right when the
            // portrait is reused.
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
