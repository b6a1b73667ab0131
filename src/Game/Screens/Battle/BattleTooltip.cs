/*
 * Finds what lies under the pointer during a match and supplies the text, place and width of its
 * tooltip. FindHovered returns the area of an enlarged card, a weapon, a power or a fighter, and
 * the other overrides receive that area and work out again which of these it belongs to. A new
 * kind of target therefore needs a branch in FindHovered and in Describe, and perhaps in the
 * methods for gap and width.
 */
using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Game.Screens.Battle;

/// <summary>Explains the card, weapon or power under the pointer during a match.</summary>
sealed class BattleTooltip : Tooltip
{
    /// <summary>
    /// FindHovered, FindPower and Describe search these sides, so they must be set before weapons
    /// and powers can be explained.
    /// </summary>
    public HudSide[] sides = [];
    public UI_RuntimeCardPreviewManager cardPreview = null!;

    protected override RectTransform? FindHovered()
    {
        // Objects on a canvas block the tooltip unless they belong to a HudSide. Objects without a
        // canvas, such as those on the table, pass this test.
        var hit = World.Pointer.ObjectUnderPointer;
        var isPointerOverOtherUI =
            hit?.GetInParents<Canvas>() is not null && hit.GetInParents<HudSide>() is null;
        // While the player aims with the target arrow, there is no tooltip.
        if (isPointerOverOtherUI || GameplayService.gameplayUIManager is not { } battleUI
            || battleUI.currentTargetArrow.IsAlive())
            return null;
        // An enlarged card comes before the weapons, powers and fighters, even if the pointer is
        // over one of them.
        if (battleUI.EnlargedCard is { } enlargedCard)
            return enlargedCard.sortingGroup.RectTransform;
        foreach (var side in sides)
            if (side.FindWeaponOrPowerArea(World.Input.PointerPosition) is { } area)
                return area;
        return FindFighter(hit)?.cardRender.Canvas.RectTransform;
    }

    protected override void SetText(UILocLabelTextMesh label, RectTransform hovered) =>
        label.SetTextDirectly(() => Describe(hovered), _hasMarkup: true);

    // Above the player's own fighters, the tooltip would cover the opponent's fighters.
    protected override bool MustBeBelow(RectTransform hovered) =>
        FindFighter(hovered.Object) is { } fighter && fighter.ownerPlayer == GameplayService.gameState.currentPlayer;

    protected override bool MustBeBeside(RectTransform hovered) => FindEnlargedCard(hovered) is not null;

    protected override float GetGapToBubble(RectTransform hovered)
    {
        var gap = base.GetGapToBubble(hovered);
        // Powers are tested first and get a wider gap. Fighters whose bubble is above them get one
        // that is 40 smaller, and own fighters and weapons keep the base value.
        if (FindPower(hovered) is not null)
            return gap + (IsInOpponentHud(hovered) ? 64 : 20);
        return FindFighter(hovered.Object) is not null && !MustBeBelow(hovered) ? gap - 40 : gap;
    }

    /// <summary>
    /// The order matters, because the first match wins: the narrow limit for the opponent's HUD
    /// applies to weapons and powers there.
    /// </summary>
    protected override float GetMaxWidth(RectTransform hovered) =>
        FindEnlargedCard(hovered) is not null ? 440 : FindFighter(hovered.Object) is not null ? 980
            : IsInOpponentHud(hovered) ? 380 : base.GetMaxWidth(hovered);

    string Describe(RectTransform hovered)
    {
        if (FindEnlargedCard(hovered) is { card: { } card })
            return FormatGlossary(cardPreview.GetGlossary(card));
        if (FindFighter(hovered.Object) is { card: { } fighter })
            return DescribeCard(fighter);
        if (FindPower(hovered) is { } power)
            // There is too little space to explain the keywords of the opponent's power.
            return DescribePower(power, explainsKeywords: !IsInOpponentHud(hovered));
        // What remains is a weapon area from FindHovered, so First relies on finding its side. A
        // side without a weapon gives an empty text.
        return sides.First(side => side.weaponImage.Area == hovered).Weapon is { } weapon ? DescribeCard(weapon) : "";
    }

    static bool IsInOpponentHud(RectTransform hovered) =>
        hovered.Object.GetInParents<HudSide>() is { isLocal: false };

    RuntimePower? FindPower(RectTransform hovered) =>
        sides.FirstOrDefault(side => side.powerImage.Area == hovered)?.Player?.korvPower;

    string DescribeCard(RuntimeCard card)
    {
        var cardFace = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        // A stunned card gets no note about resting, even if it also sleeps.
        var restingNote = card.HasKeyword(CardPassivesEnum.Sleep) && !card.HasKeyword(CardPassivesEnum.Stun)
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_MustRest) : "";
        var text = JoinNonEmptyLines(restingNote, cardFace.Description,
            FormatInMutedColor(FormatGlossary(cardPreview.GetGlossary(card))));
        // A card without note, description and glossary would show a bare name. Bare paws then get
        // their own explanation, and other cards show their type.
        return FormatNameAndText(cardFace.Name, text.Length > 0 ? text
            : card.cardId.id == EquiptOrBuffWeapon.BarePawsCardId
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_BarePaws)
            : KorvuStringGenerator.GetCardTypeName((int)card.cardType));
    }

    string DescribePower(RuntimePower power, bool explainsKeywords) =>
        FormatNameAndText(KorvuStringGenerator.GetPowerName(power.korvuPowerID, power),
            JoinNonEmptyLines(KorvuStringGenerator.GetPowerDesc(power.korvuPowerID, power),
                explainsKeywords ? FormatInMutedColor(FormatGlossary(cardPreview.GetGlossary(power))) : ""));

    static CardView? FindEnlargedCard(RectTransform hovered) => hovered.Object.GetInParents<CardView>();

    /// <summary>Returns null for a player's Korvu, which is a <c>BoardCreature</c> without a card.</summary>
    static BoardCreature? FindFighter(SceneObject? sceneObject) =>
        sceneObject?.GetInParents<BoardCreature>() is { cardRender: not null } fighter ? fighter : null;
}
