using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Tells what the fighter, the weapon or the power does on which the pointer rests, and what the words of a card mean. Who looks for a
/// target is not disturbed.
/// </summary>
sealed class TableTooltip : Tooltip
{
    public HudSide[] sides = [];
    public UI_RuntimeCardPreviewManager words = null!;

    protected override RectTransform? FindPointed()
    {
        var hit = World.Pointer.Hit;
        // Whatever is drawn over the table covers it, but for the boards of the players.
        var isCovered = hit?.GetInParents<Canvas>() is not null && hit.GetInParents<HudSide>() is null;
        if (isCovered || GameplayService.gameplayUIManager is not { } screen || screen.currentTargetArrow.IsAlive())
            return null;
        if (screen.ReadCard is { } inHand)
            return inHand.sortingGroup.RectTransform;
        foreach (var side in sides)
            if (side.MedalAt(World.Input.PointerPosition) is { } medal)
                return medal;
        return FighterOf(hit)?.cardRender.Canvas.RectTransform;
    }

    protected override void Write(UILocLabelTextMesh label, RectTransform pointed) => label.SetTextDirectly(() => Tell(pointed), _hasMarkup: true);

    /// <summary>Over the player's own fighters stand the others, and below them nobody.</summary>
    protected override bool HangsBelow(RectTransform pointed) =>
        FighterOf(pointed.Object) is { } fighter && fighter.ownerPlayer == GameplayService.gameState.currentPlayer;

    protected override bool StandsBeside(RectTransform pointed) => CardOf(pointed) is not null;

    protected override float GapTo(RectTransform pointed) => base.GapTo(pointed) + (PowerOf(pointed) is not null
        // The price of a power rises over its edge. Beside that of the opponent stands his creature, whose face stays free.
        ? IsOwn(pointed) ? 20 : 64
        // Few heads reach the upper edge of their fighters, and over the opponent's there is little room before the screen ends.
        : FighterOf(pointed.Object) is not null && !HangsBelow(pointed) ? -40 : 0);

    /// <summary>
    /// With few lines it finds its place over the opponent's fighters, and leaves those of the player in sight. Beside a card it ends before
    /// the gong, and below the opponent's board before his fighters.
    /// </summary>
    protected override float WidestFor(RectTransform pointed) =>
        CardOf(pointed) is not null ? 440 : FighterOf(pointed.Object) is not null ? 980
            : IsOwn(pointed) ? base.WidestFor(pointed) : 380;

    string Tell(RectTransform pointed)
    {
        if (CardOf(pointed) is { card: { } card })
            return Explain(words.Explain(card));
        if (FighterOf(pointed.Object) is { card: { } fighter })
            return Tell(fighter);
        if (PowerOf(pointed) is { } power)
            return Tell(power.korvuPowerID, power, IsOwn(pointed));
        return sides.First(side => side.weaponImage.Area == pointed).Weapon is { } weapon ? Tell(weapon) : Tell((int)HudSide.BareHands, null);
    }

    /// <summary>A computer may have the player's power, so that does not tell.</summary>
    static bool IsOwn(RectTransform pointed) => pointed.Object.GetInParents<HudSide>() is not { isLocal: false };

    RuntimePower? PowerOf(RectTransform pointed) => sides.FirstOrDefault(side => side.powerImage.Area == pointed)?.Player?.korvPower;

    string Tell(RuntimeCard card)
    {
        var face = CardRenderer.Describe(card.cardId, runtimeCard: card);
        var rests = card.HasKeyword(CardPassivesEnum.Sleep) && !card.HasKeyword(CardPassivesEnum.Stun) ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_MustRest) : "";
        var text = Join(rests, face.Description, Aside(Explain(words.Explain(card))));
        return Tell(face.Name, text.Length > 0 ? text
            : card.cardId.id == EquiptOrBuffWeapon.DefaultWeapon ? KorvuStringGenerator.GetLocID(LocIDs.Gameplay_BarePaws)
            : KorvuStringGenerator.GetCardTypeName((int)card.cardType));
    }

    /// <summary>Below the opponent's there is no room for more before the gong.</summary>
    string Tell(int power, RuntimePower? inMatch, bool isOwn = false) => Tell(KorvuStringGenerator.GetPowerName(power, inMatch), Join(KorvuStringGenerator.GetPowerDesc(power, inMatch),
        inMatch is not null && isOwn ? Aside(Explain(words.Explain(inMatch))) : ""));

    static CardView? CardOf(RectTransform pointed) => pointed.Object.GetInParents<CardView>();

    /// <summary>A hero, too, is a creature on the board, but has no card of his own there.</summary>
    static BoardCreature? FighterOf(SceneObject? thing) => thing?.GetInParents<BoardCreature>() is { cardRender: not null } fighter ? fighter : null;
}
