namespace Varnkit;

/// <summary>
/// Decides which actions are allowed. The player's own device, the computer and the referee all use it. Call
/// <see cref="EffectSolver.TryFinishDelayedActions"/> first, so that the answer is the same on every copy of the match.
/// The rulebook does not check whose turn it is: <see cref="GameState.IsActive"/> does.
/// </summary>
public static class Rulebook
{
    /// <summary>Returns why a card cannot be played with this target, or null if it can.</summary>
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

    /// <summary>Returns why a player cannot use his Korvu's power on this target, or null if he can.</summary>
    /// <param name="target">Null to check whether he can use the power at all.</param>
    public static RefusalReason? FindPowerRefusal(GameState state, PlayerInfo player, TargetData? target = null) =>
        player.korvPower is not { } power ? RefusalReason.NotFound
        : player.hasUsedPower ? RefusalReason.CannotActYet
        : player.mana.effectiveValue < power.korvuPowerCost ? RefusalReason.TooExpensive
        : HasNoTarget(state, player, null, power.abilities) ? RefusalReason.NoTarget
        : FindTargetRefusal(state, player, null, power.abilities, target);

    /// <summary>Returns why this fighter or weapon cannot attack at all, or null if it can.</summary>
    public static RefusalReason? FindAttackRefusal(RuntimeCard attacker) =>
        !attacker.IsInPlay ? RefusalReason.NotFound
        : EffectSolver.AttackOf(attacker) <= 0 ? RefusalReason.NoAttack
        : attacker.HasKeyword(CardPassivesEnum.Stun)
            || attacker.HasKeyword(CardPassivesEnum.Sleep) ? RefusalReason.CannotActYet
        : GetAttackCount(attacker) >= GetMaxAttackCount(attacker) ? RefusalReason.CannotActYet
        : null;

    /// <summary>Returns why the attacker cannot attack this enemy, or null if he can.</summary>
    /// <param name="defender">The attacked fighter. Null stands for the hero.</param>
    public static RefusalReason? FindAttackRefusal(GameState state, RuntimeCard attacker, RuntimeCard? defender) =>
        FindAttackRefusal(attacker) ?? FindAttackTargetRefusal(
            attacker, state.GetOppositePlayer(attacker.ownerPlayer!.photonID)!, defender);

    /// <summary>Returns why this enemy is not an allowed target, or null if it is one.</summary>
    /// <param name="attacker">Null stands for an attacker without keywords.</param>
    /// <param name="defender">The attacked fighter. Null stands for the hero.</param>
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
    /// Returns the targets of an ability. If the player chooses the target, returns all that he can choose. Enemies
    /// with Stealth are included only if the ability hits all or random enemy fighters and nothing else.
    /// </summary>
    public static AvailableTargets FindTargets(
        GameState state, PlayerInfo player, RuntimeCard? source, RuntimeAbility ability)
    {
        var targets = ability.effect!.AreTargetsAvailable(
            state, player, source, ability, null, actualTargets: false, nonRandom: true);
        if (!ability.CanTargetRegardlessOfStealth())
            targets.availableCards.RemoveAll(card =>
                card.ownerPlayer != player && card.HasKeyword(CardPassivesEnum.Stealth));
        return targets;
    }

    /// <summary>Whether the first ability has no possible target. The other abilities do not need one.</summary>
    static bool HasNoTarget(
        GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities) =>
        abilities is [var ability, ..]
        && FindTargets(state, player, source, ability) is { availablePlayers.Count: 0, availableCards.Count: 0 };

    /// <summary>A target that has left the board in the meantime is allowed. The ability then affects nobody.</summary>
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
        foreach (var side in state.players.Values)
            if (side.board.Find(target.cardInstance) is { } targetCard && !targets.availableCards.Contains(targetCard))
                return side != player && targetCard.HasKeyword(CardPassivesEnum.Stealth)
                    ? RefusalReason.Hidden
                    : RefusalReason.WrongTarget;
        return null;
    }

    /// <summary>A Guardian with Stealth does not protect anybody.</summary>
    static bool IsGuarding(RuntimeCard card) =>
        card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);

    /// <summary>A hero's attacks are counted together, even if he has changed his weapon.</summary>
    static int GetAttackCount(RuntimeCard attacker) =>
        attacker.cardType == CardTypesEnum.Weapon ? attacker.ownerPlayer!.attackCount : attacker.attackCount;
}
