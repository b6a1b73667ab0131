using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Explains the fighter, weapon or hero power under the pointer, and its keywords. It does not appear while the player
/// chooses a target.
/// </summary>
sealed class TableTooltip : Tooltip
{
    public HudSide[] sides = [];
    public UI_RuntimeCardPreviewManager cardPreview = null!;

    protected override RectTransform? FindTarget()
    {
        var hit = World.Pointer.ObjectUnderPointer;
        // Everything that is drawn over the table covers it, except the boards of the players.
        var isCovered = hit?.GetInParents<Canvas>() is not null && hit.GetInParents<HudSide>() is null;
        if (isCovered || GameplayService.gameplayUIManager is not { } screen || screen.currentTargetArrow.IsAlive())
            return null;
        if (screen.EnlargedCard is { } inHand)
            return inHand.sortingGroup.RectTransform;
        foreach (var side in sides)
            if (side.FindMedal(World.Input.PointerPosition) is { } medal)
                return medal;
        return FindFighter(hit)?.cardRender.Canvas.RectTransform;
    }

    protected override void SetText(UILocLabelTextMesh label, RectTransform target) =>
        label.SetTextDirectly(() => Describe(target), _hasMarkup: true);

    /// <summary>
    /// The tooltip is below the player's own fighters, because the opponent's fighters are above them.
    /// </summary>
    protected override bool IsShownBelow(RectTransform target) =>
        FindFighter(target.Object) is { } fighter && fighter.ownerPlayer == GameplayService.gameState.currentPlayer;

    protected override bool IsShownBeside(RectTransform target) => FindCard(target) is not null;

    protected override float GetGap(RectTransform target) => base.GetGap(target) + (FindPower(target) is not null
        // The cost of a hero power extends beyond its edge. The opponent's power needs a larger distance, because the
        // opponent's creature is beside it and its face must stay visible.
        ? IsOwn(target) ? 20 : 64
        // The tooltip covers the upper edge of the opponent's fighters, because there is little space above them.
        : FindFighter(target.Object) is not null && !IsShownBelow(target) ? -40 : 0);

    /// <summary>
    /// A wide text has few lines. Above the opponent's fighters, it leaves the player's fighters visible. Texts beside
    /// a card or below the opponent's board are narrow, because there is less space.
    /// </summary>
    protected override float GetMaxWidth(RectTransform target) =>
        FindCard(target) is not null ? 440 : FindFighter(target.Object) is not null ? 980
            : IsOwn(target) ? base.GetMaxWidth(target) : 380;

    string Describe(RectTransform target)
    {
        if (FindCard(target) is { card: { } card })
            return FormatGlossary(cardPreview.Explain(card));
        if (FindFighter(target.Object) is { card: { } fighter })
            return Describe(fighter);
        if (FindPower(target) is { } power)
            return Describe(power.korvuPowerID, power, IsOwn(target));
        return sides.First(side => side.weaponImage.Area == target).Weapon is { } weapon ? Describe(weapon)
            : Describe((int)HudSide.UnarmedPower, null);
    }

    /// <summary>
    /// Whether this part belongs to the player. The power itself does not show this, because both players may have the
    /// same power.
    /// </summary>
    static bool IsOwn(RectTransform target) => target.Object.GetInParents<HudSide>() is not { isLocal: false };

    RuntimePower? FindPower(RectTransform target) =>
        sides.FirstOrDefault(side => side.powerImage.Area == target)?.Player?.korvPower;

    string Describe(RuntimeCard card)
    {
        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        var restingNote = card.HasKeyword(CardPassivesEnum.Sleep) && !card.HasKeyword(CardPassivesEnum.Stun)
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_MustRest) : "";
        var text = JoinLines(restingNote, face.Description, FormatMuted(FormatGlossary(cardPreview.Explain(card))));
        return FormatNameAndText(face.Name, text.Length > 0 ? text
            : card.cardId.id == EquiptOrBuffWeapon.DefaultWeapon
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_BarePaws)
            : KorvuStringGenerator.GetCardTypeName((int)card.cardType));
    }

    /// <summary>
    /// The keywords of the opponent's power are not explained, because there is little space above the gong.
    /// </summary>
    string Describe(int power, RuntimePower? inMatch, bool isOwn = false) =>
        FormatNameAndText(KorvuStringGenerator.GetPowerName(power, inMatch),
            JoinLines(KorvuStringGenerator.GetPowerDesc(power, inMatch),
                inMatch is not null && isOwn ? FormatMuted(FormatGlossary(cardPreview.Explain(inMatch))) : ""));

    static CardView? FindCard(RectTransform target) => target.Object.GetInParents<CardView>();

    /// <summary>A hero is also a creature on the board, but has no card there.</summary>
    static BoardCreature? FindFighter(SceneObject? sceneObject) =>
        sceneObject?.GetInParents<BoardCreature>() is { cardRender: not null } fighter ? fighter : null;
}
