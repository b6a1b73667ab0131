using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Explains the card, weapon or hero power under the pointer. It does not appear while the player chooses a target.
/// </summary>
sealed class TableTooltip : Tooltip
{
    public HudSide[] sides = [];
    public UI_RuntimeCardPreviewManager cardPreview = null!;

    protected override RectTransform? FindTarget()
    {
        var hit = World.Pointer.ObjectUnderPointer;
        // The HUD of both players belongs to the table. All other widgets cover it.
        var isCovered = hit?.GetInParents<Canvas>() is not null && hit.GetInParents<HudSide>() is null;
        if (isCovered || GameplayService.gameplayUIManager is not { } screen || screen.currentTargetArrow.IsAlive())
            return null;
        if (screen.EnlargedCard is { } enlargedCard)
            return enlargedCard.sortingGroup.RectTransform;
        foreach (var side in sides)
            if (side.FindMedal(World.Input.PointerPosition) is { } medal)
                return medal;
        return FindFighter(hit)?.cardRender.Canvas.RectTransform;
    }

    protected override void SetText(UILocLabelTextMesh label, RectTransform hovered) =>
        label.SetTextDirectly(() => Describe(hovered), _hasMarkup: true);

    /// <summary>
    /// The tooltip is below the player's own fighters, because the opponent's fighters are above them.
    /// </summary>
    protected override bool IsShownBelow(RectTransform hovered) =>
        FindFighter(hovered.Object) is { } fighter && fighter.ownerPlayer == GameplayService.gameState.currentPlayer;

    protected override bool IsShownBeside(RectTransform hovered) => FindEnlargedCard(hovered) is not null;

    protected override float GetGap(RectTransform hovered)
    {
        var gap = base.GetGap(hovered);
        // A larger gap beside the opponent's power keeps the face of the opponent's creature visible.
        if (FindPower(hovered) is not null)
            return gap + (IsInOpponentHud(hovered) ? 64 : 20);
        // There is little space above the opponent's fighters, so the tooltip covers their upper edge.
        return FindFighter(hovered.Object) is not null && !IsShownBelow(hovered) ? gap - 40 : gap;
    }

    /// <summary>
    /// The text for a fighter is wide, so that it needs few lines and covers little of the table. There is less space
    /// beside an enlarged card and around the opponent's weapon and power.
    /// </summary>
    protected override float GetMaxWidth(RectTransform hovered) =>
        FindEnlargedCard(hovered) is not null ? 440 : FindFighter(hovered.Object) is not null ? 980
            : IsInOpponentHud(hovered) ? 380 : base.GetMaxWidth(hovered);

    string Describe(RectTransform hovered)
    {
        if (FindEnlargedCard(hovered) is { card: { } card })
            return FormatGlossary(cardPreview.Explain(card));
        if (FindFighter(hovered.Object) is { card: { } fighter })
            return DescribeCard(fighter);
        if (FindPower(hovered) is { } power)
            // There is too little space to explain the keywords of the opponent's power.
            return DescribePower(power.korvuPowerID, power, explainsKeywords: !IsInOpponentHud(hovered));
        return sides.First(side => side.weaponImage.Area == hovered).Weapon is { } weapon ? DescribeCard(weapon)
            : DescribePower((int)HudSide.UnarmedPower, null);
    }

    static bool IsInOpponentHud(RectTransform hovered) =>
        hovered.Object.GetInParents<HudSide>() is { isLocal: false };

    RuntimePower? FindPower(RectTransform hovered) =>
        sides.FirstOrDefault(side => side.powerImage.Area == hovered)?.Player?.korvPower;

    string DescribeCard(RuntimeCard card)
    {
        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        var restingNote = card.HasKeyword(CardPassivesEnum.Sleep) && !card.HasKeyword(CardPassivesEnum.Stun)
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_MustRest) : "";
        var text =
            JoinLines(restingNote, face.Description, FormatInMutedColor(FormatGlossary(cardPreview.Explain(card))));
        return FormatNameAndText(face.Name, text.Length > 0 ? text
            : card.cardId.id == EquiptOrBuffWeapon.DefaultWeapon
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_BarePaws)
            : KorvuStringGenerator.GetCardTypeName((int)card.cardType));
    }

    string DescribePower(int powerId, RuntimePower? power, bool explainsKeywords = false) =>
        FormatNameAndText(KorvuStringGenerator.GetPowerName(powerId, power),
            JoinLines(KorvuStringGenerator.GetPowerDesc(powerId, power),
                power is not null && explainsKeywords
                    ? FormatInMutedColor(FormatGlossary(cardPreview.Explain(power))) : ""));

    static CardView? FindEnlargedCard(RectTransform hovered) => hovered.Object.GetInParents<CardView>();

    /// <summary>Heroes are board creatures as well, but have no card.</summary>
    static BoardCreature? FindFighter(SceneObject? sceneObject) =>
        sceneObject?.GetInParents<BoardCreature>() is { cardRender: not null } fighter ? fighter : null;
}
