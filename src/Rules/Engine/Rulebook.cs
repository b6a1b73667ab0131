namespace Varnkit;

/// <summary>
/// Decides what a player may do in his turn. To get the same answer on every copy of the match, call
/// <see cref="EffectSolver.TryFinishDelayedActions"/> first.
/// </summary>
public static class Rulebook
{
    /// <param name="target">Null to check whether the card can be played at all.</param>
    public static RefusalReason? FindPlayRefusal(GameState state, RuntimeCard card, TargetData? target = null)
    {
        var player = card.ownerPlayer!;
        if (card.definition.costs.Exists(cost => player.stats[cost.statId].effectiveValue < cost.value))
            return RefusalReason.TooExpensive;
        if (card.cardType == CardTypesEnum.Fighter && !player.board.HasRoom) return RefusalReason.BoardFull;
        return card.cardType == CardTypesEnum.Spell && HasNoTarget(state, player, card, card.runtimeAbilities)
            ? RefusalReason.NoTarget
            : FindTargetRefusal(state, player, card, card.runtimeAbilities, target);
    }

    /// <param name="target">Null to check whether the player can use the power at all.</param>
    public static RefusalReason? FindPowerRefusal(GameState state, PlayerInfo player, TargetData? target = null) =>
        player.korvPower is not { } power ? RefusalReason.NotFound
        : player.hasUsedPowerThisTurn ? RefusalReason.CannotActThisTurn
        : player.mana.effectiveValue < power.korvuPowerCost ? RefusalReason.TooExpensive
        : HasNoTarget(state, player, source: null, power.abilities) ? RefusalReason.NoTarget
        : FindTargetRefusal(state, player, source: null, power.abilities, target);

    public static RefusalReason? FindAttackRefusal(RuntimeCard attacker) =>
        !attacker.IsInPlay ? RefusalReason.NotFound
        : EffectSolver.GetAttackValue(attacker) <= 0 ? RefusalReason.ZeroAttack
        : attacker.HasKeyword(CardPassivesEnum.Stun)
            || attacker.HasKeyword(CardPassivesEnum.Sleep) ? RefusalReason.CannotActThisTurn
        : GetAttackCount(attacker) >= GetMaxAttackCount(attacker) ? RefusalReason.CannotActThisTurn
        : null;

    /// <param name="defender">Null for the enemy hero.</param>
    public static RefusalReason? FindAttackRefusal(GameState state, RuntimeCard attacker, RuntimeCard? defender) =>
        FindAttackRefusal(attacker) ?? FindAttackTargetRefusal(
            attacker, state.GetOppositePlayer(attacker.ownerPlayer!.photonID)!, defender);

    /// <param name="defender">Null for the enemy hero.</param>
    public static RefusalReason? FindAttackTargetRefusal(RuntimeCard? attacker, PlayerInfo enemy,
        RuntimeCard? defender) =>
        defender != null && !enemy.board.cards.Contains(defender) ? RefusalReason.NotFound
        : defender?.HasKeyword(CardPassivesEnum.Stealth) == true ? RefusalReason.Hidden
        : defender?.HasKeyword(CardPassivesEnum.Guardian) != true && enemy.board.cards.Exists(IsGuarding)
            ? RefusalReason.GuardianFirst
        : defender == null && attacker?.HasKeyword(CardPassivesEnum.Eager) == true ? RefusalReason.EagerCannotHitHero
        : null;

    public static int GetMaxAttackCount(RuntimeCard? attacker) =>
        attacker?.HasKeyword(CardPassivesEnum.Speedy) == true ? 2 : 1;

    /// <summary>
    /// If the ability picks random targets, returns the first possible ones instead, so that no random number is drawn.
    /// </summary>
    public static AvailableTargets FindTargets(
        GameState state, PlayerInfo player, RuntimeCard? source, RuntimeAbility ability)
    {
        var targets = ability.effect!.AreTargetsAvailable(
            state, player, source, ability, targetData: null, actualTargets: false, nonRandom: true);
        if (!ability.CanTargetRegardlessOfStealth())
            targets.availableCards.RemoveAll(card =>
                card.ownerPlayer != player && card.HasKeyword(CardPassivesEnum.Stealth));
        return targets;
    }

    /// <summary>
    /// Whether the first ability has no possible target. If only later abilities have none, the spell or power can
    /// still be used.
    /// </summary>
    static bool HasNoTarget(
        GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities) =>
        abilities is [var ability, ..]
        && FindTargets(state, player, source, ability) is { availablePlayers.Count: 0, availableCards.Count: 0 };

    static RefusalReason? FindTargetRefusal(
        GameState state, PlayerInfo player, RuntimeCard? source,
        IReadOnlyList<RuntimeAbility> abilities, TargetData? target)
    {
        if (target is not { hasTarget: true }) return null;
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return RefusalReason.WrongTarget;

        var targets = FindTargets(state, player, source, ability);
        if (target.targetPlayer)
            return targets.availablePlayers.Exists(hero => hero.photonID == target.targetPhotonID)
                ? null
                : RefusalReason.WrongTarget;
        var enemyTarget = state.GetOppositePlayer(player.photonID)!.board.Find(target.cardInstance);
        var targetCard = enemyTarget ?? player.board.Find(target.cardInstance);
        // If the target has left the board, the ability is allowed but affects nobody.
        return targetCard == null || targets.availableCards.Contains(targetCard) ? null
            : enemyTarget?.HasKeyword(CardPassivesEnum.Stealth) == true ? RefusalReason.Hidden
            : RefusalReason.WrongTarget;
    }

    static bool IsGuarding(RuntimeCard card) =>
        card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);

    /// <summary>
    /// Attacks with weapons are counted per player, so that a new weapon does not allow another attack.
    /// </summary>
    static int GetAttackCount(RuntimeCard attacker) =>
        attacker.cardType == CardTypesEnum.Weapon ? attacker.ownerPlayer!.attackCountThisTurn
        : attacker.attackCountThisTurn;
}
