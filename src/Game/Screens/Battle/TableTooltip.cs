using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Explains the fighter, weapon or hero power under the pointer, and its keywords. It does not appear while the player
/// chooses a target.
/// </summary>
sealed class TableTooltip : Tooltip
{
    public HudSide[] sides = [];
    public UI_RuntimeCardPreviewManager words = null!;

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
            if (side.MedalAt(World.Input.PointerPosition) is { } medal)
                return medal;
        return FighterOf(hit)?.cardRender.Canvas.RectTransform;
    }

    protected override void SetText(UILocLabelTextMesh label, RectTransform pointed) =>
        label.SetTextDirectly(() => Tell(pointed), _hasMarkup: true);

    /// <summary>The opponent's fighters stand above the player's own, and nothing stands below them.</summary>
    protected override bool IsShownBelow(RectTransform pointed) =>
        FighterOf(pointed.Object) is { } fighter && fighter.ownerPlayer == GameplayService.gameState.currentPlayer;

    protected override bool IsShownBeside(RectTransform pointed) => CardOf(pointed) is not null;

    protected override float GetGap(RectTransform pointed) => base.GetGap(pointed) + (PowerOf(pointed) is not null
        // The cost of a hero power reaches over its edge. Beside the opponent's power is the opponent's creature, whose
        // face must stay visible.
        ? IsOwn(pointed) ? 20 : 64
        // Few heads reach the upper edge of their portraits, and above the opponent's fighters there is little room on
        // the screen.
        : FighterOf(pointed.Object) is not null && !IsShownBelow(pointed) ? -40 : 0);

    /// <summary>
    /// A wide text has few lines. It fits above the opponent's fighters and leaves the player's fighters visible.
    /// Beside a card it ends before the gong, and below the opponent's board it ends before the opponent's fighters.
    /// </summary>
    protected override float GetMaxWidth(RectTransform pointed) =>
        CardOf(pointed) is not null ? 440 : FighterOf(pointed.Object) is not null ? 980
            : IsOwn(pointed) ? base.GetMaxWidth(pointed) : 380;

    string Tell(RectTransform pointed)
    {
        if (CardOf(pointed) is { card: { } card })
            return FormatGlossary(words.Explain(card));
        if (FighterOf(pointed.Object) is { card: { } fighter })
            return Tell(fighter);
        if (PowerOf(pointed) is { } power)
            return Tell(power.korvuPowerID, power, IsOwn(pointed));
        return sides.First(side => side.weaponImage.Area == pointed).Weapon is { } weapon ? Tell(weapon)
            : Tell((int)HudSide.BareHands, null);
    }

    /// <summary>The power alone is not enough to tell, because the computer may have the same one.</summary>
    static bool IsOwn(RectTransform pointed) => pointed.Object.GetInParents<HudSide>() is not { isLocal: false };

    RuntimePower? PowerOf(RectTransform pointed) =>
        sides.FirstOrDefault(side => side.powerImage.Area == pointed)?.Player?.korvPower;

    string Tell(RuntimeCard card)
    {
        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        var rests = card.HasKeyword(CardPassivesEnum.Sleep) && !card.HasKeyword(CardPassivesEnum.Stun)
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_MustRest) : "";
        var text = JoinLines(rests, face.Description, FormatMuted(FormatGlossary(words.Explain(card))));
        return FormatNameAndText(face.Name, text.Length > 0 ? text
            : card.cardId.id == EquiptOrBuffWeapon.DefaultWeapon
            ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_BarePaws)
            : KorvuStringGenerator.GetCardTypeName((int)card.cardType));
    }

    /// <summary>Below the opponent's power there is no room for more before the gong.</summary>
    string Tell(int power, RuntimePower? inMatch, bool isOwn = false) =>
        FormatNameAndText(KorvuStringGenerator.GetPowerName(power, inMatch),
            JoinLines(KorvuStringGenerator.GetPowerDesc(power, inMatch),
                inMatch is not null && isOwn ? FormatMuted(FormatGlossary(words.Explain(inMatch))) : ""));

    static CardView? CardOf(RectTransform pointed) => pointed.Object.GetInParents<CardView>();

    /// <summary>A hero is also a creature on the board, but has no card there.</summary>
    static BoardCreature? FighterOf(SceneObject? thing) =>
        thing?.GetInParents<BoardCreature>() is { cardRender: not null } fighter ? fighter : null;
}
