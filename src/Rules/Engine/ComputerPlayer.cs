using static Varnkit.EffectSolver;

namespace Varnkit;

/// <summary>
/// Decides what the computer does in its turn: always the same simple steps, in the same order. It keeps to the
/// <see cref="Rulebook"/> and does nothing that would knock out its own hero.
/// </summary>
/// <param name="random">
/// Numbers of its own. It decides on one copy of the match alone, so the numbers that all copies share have to stay untouched.
/// </param>
public sealed partial class ComputerPlayer(GameState state, PlayerInfo own, Random random)
{
    PlayerInfo enemy => state.GetOppositePlayer(own.photonID)!;

    /// <summary>The actions of one turn. Each is chosen when the one before it has been done, with all that followed.</summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        foreach (var card in GetCreatureCardsInHand())
            if (Play(card) is { } play) yield return play;
        foreach (var card in GetSpellCardsInHand())
            if (Play(card) is { } play) yield return play;
        if (GetWeaponCard() is null && GetWeaponCardsInHand().Select(Play).FirstOrDefault(play => play is not null) is { } arming)
            yield return arming;

        // Whoever joins during the attacks waits for the next turn.
        var fighters = GetBoardCreatures();
        if (GetWeaponCard() is { } weapon && Strike(weapon) is { } blow) yield return blow;
        foreach (var fighter in fighters)
            if (Strike(fighter) is { } strike) yield return strike;
    }

    /// <summary>How it plays this card; null where it keeps the card.</summary>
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

    /// <summary>A Guardian comes first, then any other fighter, and the hero only where there is none.</summary>
    MatchAction.Strike? Strike(RuntimeCard attacker)
    {
        var target = GetOpponentCreature(checkForGuardian: true, AnyCard);
        var strike = new MatchAction.Strike(own.photonID, attacker.instanceId, target?.instanceId);
        return strike.WhyNot(state) is null && !IsFatal(attacker, target) ? strike : null;
    }

    /// <summary>Any hero that the ability can be aimed at, or else any card.</summary>
    TargetData? GetAbilityTarget(RuntimeCard card, RuntimeAbility ability)
    {
        var found = Rulebook.FindTargets(state, own, card, ability);
        found.availablePlayers.RemoveAll(hero => IsFatal(card, TargetData.Hero(hero)));
        return Pick(found.availablePlayers) is { } hero ? TargetData.Hero(hero)
            : Pick(found.availableCards) is { } other ? TargetData.Card(other)
            : null;
    }

    /// <summary>Whether its own hero would fall by what a card does as it is played.</summary>
    bool IsFatal(RuntimeCard card, TargetData? target)
    {
        var damage = 0;
        foreach (var ability in card.runtimeAbilities)
            if (ability.triggerType == TriggerTypes.OnPlay && ability.Get(AbilityKeywords.Life) is < 0 and var life
                && ability.effect!.AreTargetsAvailable(state, own, card, ability, target, actualTargets: true, nonRandom: true)
                    .availablePlayers.Contains(own))
                damage += card.MasteryBonus() - life;
        return damage >= own.lifeLeft;
    }

    /// <summary>Whether its own hero would fall by striking a fighter, who strikes back.</summary>
    bool IsFatal(RuntimeCard attacker, RuntimeCard? target) =>
        attacker.cardType == CardTypesEnum.Weapon && target is not null
        && own.lifeLeft <= AttackOf(target) + (target.HasKeyword(CardPassivesEnum.Redirect) ? AttackOf(attacker) : 0);

    T? Pick<T>(List<T> from) where T : class => from.Count == 0 ? null : from[random.Next(from.Count)];
}
