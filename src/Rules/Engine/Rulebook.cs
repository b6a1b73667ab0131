namespace Varnkit;

/// <summary>
/// Decides which actions are allowed. The player's own device, the computer and the referee all use it. Once all
/// delayed actions have run, it gives the same answer on every copy of the match. It does not check whose turn it is:
/// <see cref="GameState.IsActive"/> does.
/// </summary>
public static class Rulebook
{
    /// <summary>Returns why a card cannot be played, or not with this target. Returns null if it can.</summary>
    public static RefusalReason? CheckPlay(GameState state, RuntimeCard card, TargetData? target = null)
    {
        var player = card.ownerPlayer!;
        if (card.definition.costs.Exists(cost => player.stats[cost.statId].effectiveValue < cost.value))
            return RefusalReason.TooExpensive;
        if (card.cardType == CardTypesEnum.Fighter && !player.board.HasRoom) return RefusalReason.BoardFull;
        return card.cardType == CardTypesEnum.Spell && HasNoTarget(state, player, card, card.runtimeAbilities)
            ? RefusalReason.NoTarget
            : CheckTarget(state, player, card, card.runtimeAbilities, target);
    }

    /// <summary>
    /// Returns why a player cannot use his creature's power, or not with this target. Returns null if he can.
    /// </summary>
    public static RefusalReason? CheckUsePower(GameState state, PlayerInfo player, TargetData? target = null) =>
        player.korvPower is not { } power ? RefusalReason.NotFound
        : player.hasUsedPower ? RefusalReason.CannotActYet
        : player.mana.effectiveValue < power.korvuPowerCost ? RefusalReason.TooExpensive
        : HasNoTarget(state, player, null, power.abilities) ? RefusalReason.NoTarget
        : CheckTarget(state, player, null, power.abilities, target);

    /// <summary>
    /// Returns why a fighter, or a hero with this weapon, cannot attack at all. Returns null if the attacker only needs
    /// a target.
    /// </summary>
    public static RefusalReason? CheckAttack(RuntimeCard attacker) =>
        !attacker.IsInPlay ? RefusalReason.NotFound
        : EffectSolver.AttackOf(attacker) <= 0 ? RefusalReason.NoAttack
        : attacker.HasKeyword(CardPassivesEnum.Stun)
            || attacker.HasKeyword(CardPassivesEnum.Sleep) ? RefusalReason.CannotActYet
        : GetAttackCount(attacker) >= AttacksPerTurn(attacker) ? RefusalReason.CannotActYet
        : null;

    /// <summary>Returns why the attacker cannot attack this enemy, or null if he can.</summary>
    /// <param name="fighter">The attacked fighter. Null stands for the hero.</param>
    public static RefusalReason? CheckAttack(GameState state, RuntimeCard attacker, RuntimeCard? fighter) =>
        CheckAttack(attacker) ?? CheckAttackTarget(
            attacker, state.GetOppositePlayer(attacker.ownerPlayer!.photonID)!, fighter);

    /// <summary>Returns why this enemy cannot be attacked, even if the attacker could attack others.</summary>
    /// <param name="attacker">Null stands for an attacker without keywords.</param>
    /// <param name="fighter">The attacked fighter. Null stands for the hero.</param>
    public static RefusalReason? CheckAttackTarget(RuntimeCard? attacker, PlayerInfo enemy, RuntimeCard? fighter) =>
        fighter != null && !enemy.board.cards.Contains(fighter) ? RefusalReason.NotFound
        : fighter?.HasKeyword(CardPassivesEnum.Stealth) == true ? RefusalReason.Hidden
        : fighter?.HasKeyword(CardPassivesEnum.Guardian) != true && enemy.board.cards.Exists(IsGuarding)
            ? RefusalReason.GuardianFirst
        : fighter == null && attacker?.HasKeyword(CardPassivesEnum.Eager) == true ? RefusalReason.EagerCannotHitHero
        : null;

    public static int AttacksPerTurn(RuntimeCard? attacker) =>
        attacker?.HasKeyword(CardPassivesEnum.Speedy) == true ? 2 : 1;

    /// <summary>
    /// Returns the targets of an ability, or those from which the player can choose. Enemies with Stealth are only
    /// included if the ability affects only enemy fighters and the player does not choose the target.
    /// </summary>
    public static AvailableTargets FindTargets(
        GameState state, PlayerInfo player, RuntimeCard? source, RuntimeAbility ability)
    {
        var found = ability.effect!.AreTargetsAvailable(
            state, player, source, ability, null, actualTargets: false, nonRandom: true);
        if (!ability.CanTargetRegardlessOfStealth())
            found.availableCards.RemoveAll(card =>
                card.ownerPlayer != player && card.HasKeyword(CardPassivesEnum.Stealth));
        return found;
    }

    /// <summary>Only checks the first ability.</summary>
    static bool HasNoTarget(
        GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities) =>
        abilities is [var ability, ..]
        && FindTargets(state, player, source, ability) is { availablePlayers.Count: 0, availableCards.Count: 0 };

    /// <summary>A target that has left the board in the meantime is allowed. The ability then affects nobody.</summary>
    static RefusalReason? CheckTarget(
        GameState state, PlayerInfo player, RuntimeCard? source,
        IReadOnlyList<RuntimeAbility> abilities, TargetData? target)
    {
        if (target is not { hasTarget: true }) return null;
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return RefusalReason.WrongTarget;

        var found = FindTargets(state, player, source, ability);
        if (target.targetPlayer)
            return found.availablePlayers.Exists(hero => hero.photonID == target.targetPhotonID)
                ? null
                : RefusalReason.WrongTarget;
        foreach (var side in state.players.Values)
            if (side.board.Find(target.cardInstance) is { } targetCard && !found.availableCards.Contains(targetCard))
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
