using static Varnkit.EffectSolver;

namespace Varnkit;

/// <summary>
/// Decides what the computer does in its turn. It follows the same simple steps each time, keeps to the
/// <see cref="Rulebook"/>, and does nothing that would knock out its own hero.
/// </summary>
/// <param name="random">
/// Must not be the random numbers of the match. All copies share those, but only one copy asks the computer.
/// </param>
public sealed partial class ComputerPlayer(GameState state, PlayerInfo own, Random random)
{
    PlayerInfo enemy => state.GetOppositePlayer(own.photonID)!;

    /// <summary>
    /// The actions of a turn. The next one is chosen when it is asked for, so the caller first has to do the last one
    /// and to let everything happen that follows from it.
    /// </summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        foreach (var card in GetCreatureCardsInHand())
            if (Play(card) is { } play) yield return play;
        foreach (var card in GetSpellCardsInHand())
            if (Play(card) is { } play) yield return play;
        if (GetWeaponCard() is null
            && GetWeaponCardsInHand().Select(Play).FirstOrDefault(play => play is not null) is { } arming)
            yield return arming;

        // Fighters who join during the attacks do not attack in this turn.
        var fighters = GetBoardCreatures();
        if (GetWeaponCard() is { } weapon && ChooseAttack(weapon) is { } blow) yield return blow;
        foreach (var fighter in fighters)
            if (ChooseAttack(fighter) is { } strike) yield return strike;
    }

    /// <summary>How the computer would play this card. Null if it would not.</summary>
    public MatchAction.PlayCard? Play(RuntimeCard card)
    {
        TargetData? target = null;
        if (card.runtimeAbilities is [var ability, ..] && Effect.IsTargetingRequired(ability))
        {
            target = GetAbilityTarget(card, ability);
            if (target is null) return null;
        }
        var play = new MatchAction.PlayCard(own.photonID, card.instanceId, own.board.cards.Count, target);
        return play.WhyNot(state) is null && !IsFatal(card, target) ? play : null;
    }

    /// <summary>
    /// Attacks a Guardian first, then any other fighter, and the hero only if there is no fighter to be seen.
    /// </summary>
    MatchAction.Attack? ChooseAttack(RuntimeCard attacker)
    {
        var target = GetOpponentCreature(checkForGuardian: true, AnyCard);
        var strike = new MatchAction.Attack(own.photonID, attacker.instanceId, target?.instanceId);
        return strike.WhyNot(state) is null && !IsFatal(attacker, target) ? strike : null;
    }

    /// <summary>Picks a hero if the ability can be aimed at one, else a card.</summary>
    TargetData? GetAbilityTarget(RuntimeCard card, RuntimeAbility ability)
    {
        var found = Rulebook.FindTargets(state, own, card, ability);
        found.availablePlayers.RemoveAll(hero => IsFatal(card, TargetData.Hero(hero)));
        return Pick(found.availablePlayers) is { } hero ? TargetData.Hero(hero)
            : Pick(found.availableCards) is { } other ? TargetData.Card(other)
            : null;
    }

    /// <summary>Whether the card would knock out the computer's own hero as it is played.</summary>
    bool IsFatal(RuntimeCard card, TargetData? target)
    {
        var damage = 0;
        foreach (var ability in card.runtimeAbilities)
            if (ability.triggerType == TriggerTypes.OnPlay && ability.Get(AbilityKeywords.Life) is < 0 and var life
                && Reaches(ability))
                damage += card.MasteryBonus() - life;
        return damage >= own.damageToDefeat;

        bool Reaches(RuntimeAbility ability) => ability.effect!
            .AreTargetsAvailable(state, own, card, ability, target, actualTargets: true, nonRandom: true)
            .availablePlayers.Contains(own);
    }

    /// <summary>Whether the computer's hero would be knocked out by the fighter whom it attacks.</summary>
    bool IsFatal(RuntimeCard attacker, RuntimeCard? target) =>
        attacker.cardType == CardTypesEnum.Weapon && target is not null
        && own.damageToDefeat <= AttackOf(target)
            + (target.HasKeyword(CardPassivesEnum.Redirect) ? AttackOf(attacker) : 0);

    T? Pick<T>(List<T> from) where T : class => from.Count == 0 ? null : from[random.Next(from.Count)];
}
