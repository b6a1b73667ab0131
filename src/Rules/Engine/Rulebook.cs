namespace Varnkit;

/// <summary>What keeps a player from doing something, though it is his turn.</summary>
public enum Hindrance { NotThere, TooDear, MatFull, NoTarget, WrongTarget, NoAttack, MustRest, Hidden, GuardianFirst, EagerSpares }

/// <summary>
/// Says what a player may do. His own game asks before it offers something and again before it does it, the computer before it acts, and
/// the referee before he grants it. Copies that have come to rest give the same answer. Whose turn it is, <see cref="GameState.IsActive"/> tells.
/// </summary>
public static class Rulebook
{
    /// <summary>What keeps a card in the hand; with a target, also what keeps it from being aimed there.</summary>
    public static Hindrance? WhyNotPlay(GameState state, RuntimeCard card, TargetData? target = null)
    {
        var player = card.ownerPlayer!;
        if (card.definition.costs.Exists(cost => player.stats[cost.statId].effectiveValue < cost.value)) return Hindrance.TooDear;
        if (card.cardType == CardTypesEnum.Fighter && !player.board.HasRoom) return Hindrance.MatFull;
        return card.cardType == CardTypesEnum.Spell && ReachesNobody(state, player, card, card.runtimeAbilities)
            ? Hindrance.NoTarget
            : WhyNotAim(state, player, card, card.runtimeAbilities, target);
    }

    /// <summary>What keeps the power of the player's creature from being used.</summary>
    public static Hindrance? WhyNotUsePower(GameState state, PlayerInfo player, TargetData? target = null) =>
        player.korvPower is not { } power ? Hindrance.NotThere
        : player.hasUsedPower ? Hindrance.MustRest
        : player.mana.effectiveValue < power.korvuPowerCost ? Hindrance.TooDear
        : ReachesNobody(state, player, null, power.abilities) ? Hindrance.NoTarget
        : WhyNotAim(state, player, null, power.abilities, target);

    /// <summary>What keeps a fighter, or a hero with this weapon, from striking anybody.</summary>
    public static Hindrance? WhyNotStrike(RuntimeCard attacker) =>
        !attacker.IsInPlay ? Hindrance.NotThere
        : EffectSolver.AttackOf(attacker) <= 0 ? Hindrance.NoAttack
        : attacker.HasKeyword(CardPassivesEnum.Stun) || attacker.HasKeyword(CardPassivesEnum.Sleep) || BlowsOf(attacker) >= BlowsInATurn(attacker) ? Hindrance.MustRest
        : null;

    /// <summary>The same for somebody of the other side.</summary>
    /// <param name="fighter">None is the hero.</param>
    public static Hindrance? WhyNotStrike(GameState state, RuntimeCard attacker, RuntimeCard? fighter) =>
        WhyNotStrike(attacker) ?? WhyNotReach(attacker, state.GetOppositePlayer(attacker.ownerPlayer!.photonID)!, fighter);

    /// <summary>What saves somebody from an attacker: Guardians come first, nobody finds who hides, and who is eager spares the hero.</summary>
    public static Hindrance? WhyNotReach(RuntimeCard? attacker, PlayerInfo enemy, RuntimeCard? fighter) =>
        fighter != null && !enemy.board.cards.Contains(fighter) ? Hindrance.NotThere
        : fighter?.HasKeyword(CardPassivesEnum.Stealth) == true ? Hindrance.Hidden
        : fighter?.HasKeyword(CardPassivesEnum.Guardian) != true && enemy.board.cards.Exists(IsGuard) ? Hindrance.GuardianFirst
        : fighter == null && attacker?.HasKeyword(CardPassivesEnum.Eager) == true ? Hindrance.EagerSpares
        : null;

    public static int BlowsInATurn(RuntimeCard? attacker) => attacker?.HasKeyword(CardPassivesEnum.Speedy) == true ? 2 : 1;

    /// <summary>
    /// Whom an ability reaches, or may be aimed at, as its player sees it: a hidden enemy counts only for what is meant for the enemy's
    /// fighters and picks them by itself. So a spell for the fighters of both sides needs one that can be seen.
    /// </summary>
    public static AvailableTargets FindTargets(GameState state, PlayerInfo player, RuntimeCard? source, RuntimeAbility ability)
    {
        var found = ability.effect!.AreTargetsAvailable(state, player, source, ability, null, actualTargets: false, nonRandom: true);
        if (!ability.CanTargetRegardlessOfStealth())
            found.availableCards.RemoveAll(card => card.ownerPlayer != player && card.HasKeyword(CardPassivesEnum.Stealth));
        return found;
    }

    /// <summary>The first ability decides.</summary>
    static bool ReachesNobody(GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities) =>
        abilities is [var ability, ..] && FindTargets(state, player, source, ability) is { availablePlayers.Count: 0, availableCards.Count: 0 };

    /// <summary>Whoever has aimed at somebody who has gone meanwhile hits nobody, and may.</summary>
    static Hindrance? WhyNotAim(GameState state, PlayerInfo player, RuntimeCard? source, IReadOnlyList<RuntimeAbility> abilities, TargetData? target)
    {
        if (target is not { hasTarget: true }) return null;
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return Hindrance.WrongTarget;

        var found = FindTargets(state, player, source, ability);
        if (target.targetPlayer) return found.availablePlayers.Exists(hero => hero.photonID == target.targetPhotonID) ? null : Hindrance.WrongTarget;
        foreach (var side in state.players.Values)
            if (side.board.Find(target.cardInstance) is { } aimed && !found.availableCards.Contains(aimed))
                return side != player && aimed.HasKeyword(CardPassivesEnum.Stealth) ? Hindrance.Hidden : Hindrance.WrongTarget;
        return null;
    }

    static bool IsGuard(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);

    /// <summary>A hero strikes as one, whatever he takes up in between.</summary>
    static int BlowsOf(RuntimeCard attacker) => attacker.cardType == CardTypesEnum.Weapon ? attacker.ownerPlayer!.blows : attacker.blows;
}
