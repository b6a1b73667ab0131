namespace Varnkit;

/// <summary>
/// Says what a player may do. A player's own game asks before it offers an action, and again before it does it. The
/// computer and the referee ask as well. All copies of a match that have come to rest give the same answer. It does not
/// say whose turn it is:
/// <see cref="GameState.IsActive"/> does.
/// </summary>
public static class Rulebook
{
    /// <summary>Why a card cannot be played, or not be aimed at this target. Null if it can.</summary>
    public static Hindrance? WhyNotPlay(GameState state, RuntimeCard card, TargetData? target = null)
    {
        var player = card.ownerPlayer!;
        if (card.definition.costs.Exists(cost => player.stats[cost.statId].effectiveValue < cost.value))
            return Hindrance.TooExpensive;
        if (card.cardType == CardTypesEnum.Fighter && !player.board.HasRoom) return Hindrance.BoardFull;
        return card.cardType == CardTypesEnum.Spell && HasNoTarget(state, player, card, card.runtimeAbilities)
            ? Hindrance.NoTarget
            : WhyNotTarget(state, player, card, card.runtimeAbilities, target);
    }

    /// <summary>
    /// Why a player cannot use the power of his creature, or not aim it at this target. Null if he can.
    /// </summary>
    public static Hindrance? WhyNotUsePower(GameState state, PlayerInfo player, TargetData? target = null) =>
        player.korvPower is not { } power ? Hindrance.NotFound
        : player.hasUsedPower ? Hindrance.CannotActYet
        : player.mana.effectiveValue < power.korvuPowerCost ? Hindrance.TooExpensive
        : HasNoTarget(state, player, null, power.abilities) ? Hindrance.NoTarget
        : WhyNotTarget(state, player, null, power.abilities, target);

    /// <summary>
    /// Why a fighter, or a hero with this weapon, cannot attack anybody now. Null if there may be somebody.
    /// </summary>
    public static Hindrance? WhyNotAttack(RuntimeCard attacker) =>
        !attacker.IsInPlay ? Hindrance.NotFound
        : EffectSolver.AttackOf(attacker) <= 0 ? Hindrance.NoAttack
        : attacker.HasKeyword(CardPassivesEnum.Stun)
            || attacker.HasKeyword(CardPassivesEnum.Sleep) ? Hindrance.CannotActYet
        : AttackCountOf(attacker) >= AttacksPerTurn(attacker) ? Hindrance.CannotActYet
        : null;

    /// <summary>Why he cannot attack this enemy.</summary>
    /// <param name="fighter">Null stands for the hero.</param>
    public static Hindrance? WhyNotAttack(GameState state, RuntimeCard attacker, RuntimeCard? fighter) =>
        WhyNotAttack(attacker) ?? WhyNotAttackTarget(
            attacker, state.GetOppositePlayer(attacker.ownerPlayer!.photonID)!, fighter);

    /// <summary>Why an enemy is safe from an attacker who could attack somebody else.</summary>
    /// <param name="attacker">Null stands for one without keywords.</param>
    /// <param name="fighter">Null stands for the hero.</param>
    public static Hindrance? WhyNotAttackTarget(RuntimeCard? attacker, PlayerInfo enemy, RuntimeCard? fighter) =>
        fighter != null && !enemy.board.cards.Contains(fighter) ? Hindrance.NotFound
        : fighter?.HasKeyword(CardPassivesEnum.Stealth) == true ? Hindrance.Hidden
        : fighter?.HasKeyword(CardPassivesEnum.Guardian) != true && enemy.board.cards.Exists(IsGuard)
            ? Hindrance.GuardianFirst
        : fighter == null && attacker?.HasKeyword(CardPassivesEnum.Eager) == true ? Hindrance.EagerCannotHitHero
        : null;

    public static int AttacksPerTurn(RuntimeCard? attacker) =>
        attacker?.HasKeyword(CardPassivesEnum.Speedy) == true ? 2 : 1;

    /// <summary>
    /// Finds those whom an ability would reach, or may be aimed at. Enemies with Stealth count only if the ability is
    /// meant for enemy fighters alone and finds them by itself. So a spell for the fighters of both sides needs one
    /// that the player can see.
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

    /// <summary>Only the first ability counts.</summary>
    static bool HasNoTarget(
        GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities) =>
        abilities is [var ability, ..]
        && FindTargets(state, player, source, ability) is { availablePlayers.Count: 0, availableCards.Count: 0 };

    /// <summary>A target that has left the board meanwhile is allowed. The ability then reaches nobody.</summary>
    static Hindrance? WhyNotTarget(
        GameState state, PlayerInfo player, RuntimeCard? source,
        IReadOnlyList<RuntimeAbility> abilities, TargetData? target)
    {
        if (target is not { hasTarget: true }) return null;
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return Hindrance.WrongTarget;

        var found = FindTargets(state, player, source, ability);
        if (target.targetPlayer)
            return found.availablePlayers.Exists(hero => hero.photonID == target.targetPhotonID)
                ? null
                : Hindrance.WrongTarget;
        foreach (var side in state.players.Values)
            if (side.board.Find(target.cardInstance) is { } aimed && !found.availableCards.Contains(aimed))
                return side != player && aimed.HasKeyword(CardPassivesEnum.Stealth)
                    ? Hindrance.Hidden
                    : Hindrance.WrongTarget;
        return null;
    }

    /// <summary>A Guardian with Stealth guards nobody.</summary>
    static bool IsGuard(RuntimeCard card) =>
        card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);

    /// <summary>The attacks of a hero count together, even if he has changed his weapon.</summary>
    static int AttackCountOf(RuntimeCard attacker) =>
        attacker.cardType == CardTypesEnum.Weapon ? attacker.ownerPlayer!.attackCount : attacker.attackCount;
}
