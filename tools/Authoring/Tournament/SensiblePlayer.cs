using Korvu.Gameplay;
using Korvu.Records.Content.Checks;
using Varnkit;
using static Korvu.Authoring.Tournament.AttackWorth;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Plays like a newcomer with common sense. He spends his mana and makes the best attack that he sees. He treats all
/// cards by the same rules, so the results of his matches say which cards are strong.
/// </summary>
class SensiblePlayer(GameState state, PlayerInfo own)
{
    readonly HashSet<RuntimeCard> kept = [];
    bool keepsPower;

    PlayerInfo Enemy => state.GetOppositePlayer(own.photonID)!;

    int Mana => own.mana.effectiveValue;

    List<RuntimeCard> Hand => own.hand.cards;

    /// <summary>
    /// The actions of a turn. The next one is chosen when it is asked for, after the last one has been done.
    /// </summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        kept.Clear();
        keepsPower = false;
        while (NextAction() is { } action)
            yield return action;

        MatchAction? NextAction() =>
            PlayCard() ?? (HelpsToAttack(own.korvPower!) ? UsePower() : null) ?? Attack() ?? UsePower();
    }

    static int Worth(RuntimeCard card) => AttackOf(card) * 2 + LifeOf(card);

    MatchAction? PlayCard()
    {
        foreach (var card in Hand.OrderByDescending(ManaFrom).ThenBy(WaitsForAnother)
            .ThenByDescending(card => card.definition.manaCost).ToArray())
        {
            if (Rulebook.CheckPlay(state, card) is not null || kept.Contains(card))
                continue;
            var target = ChooseTarget(card.runtimeAbilities, card, out var isWorthIt);
            var isPlayable = card.cardType switch
            {
                CardTypesEnum.Fighter => true,
                CardTypesEnum.Weapon => own.weapons.cards.Count == 0,
                _ => isWorthIt && (ManaFrom(card) is var mana && (mana <= 0 || BuysSomething(mana))),
            };
            if (!isPlayable)
            {
                kept.Add(card);
                continue;
            }

            kept.Clear();
            return new MatchAction.PlayCard(own.photonID, card.instanceId, own.board.cards.Count, target);
        }
        return null;
    }

    /// <summary>
    /// The mana that a card gives for this turn. Such a card is played first, and only if the mana pays for another
    /// card.
    /// </summary>
    static int ManaFrom(RuntimeCard card) => card.runtimeAbilities
        .Where(ability => ability.Has(AbilityKeywords.Duration))
        .Sum(ability => ability.Get(AbilityKeywords.Mana, 0));

    bool BuysSomething(int mana) =>
        Hand.Exists(card => card.definition.manaCost > Mana && card.definition.manaCost <= Mana + mana);

    /// <summary>
    /// Whether to play another card before this one, since its Combo needs that and there is mana for both.
    /// </summary>
    bool WaitsForAnother(RuntimeCard card) =>
        own.cardsPlayedThisTurn == 0 && card.runtimeAbilities.Any(ability => ability.triggerType == TriggerTypes.Combo)
        && Hand.Exists(other => other != card && other.definition.manaCost + card.definition.manaCost <= Mana);

    /// <summary>Makes the attack that is worth most.</summary>
    MatchAction? Attack()
    {
        var defenders = Enemy.board.cards.FindAll(card =>
            LifeOf(card) > 0 && !card.HasKeyword(CardPassivesEnum.Stealth));
        var guardians = defenders.FindAll(card => card.HasKeyword(CardPassivesEnum.Guardian));
        var attackers = own.board.cards.Concat(own.weapons.cards).Where(CanAttack).ToArray();
        bool ReachesHero(RuntimeCard attacker) => guardians.Count == 0 && !attacker.HasKeyword(CardPassivesEnum.Eager);

        var canFinish = attackers.Where(ReachesHero).Sum(AttackOf) >= Enemy.damageToDefeat;
        var best = attackers
            .SelectMany(attacker => (guardians.Count > 0 ? guardians : defenders)
                .Select(target => (attacker, target: (RuntimeCard?)target, gain: canFinish ? 0 : Of(attacker, target)))
                .Concat(ReachesHero(attacker) ? [(attacker, null, OnHero(attacker, Enemy.damageToDefeat))] : []))
            .Where(option => option.gain > 0)
            .OrderByDescending(option => option.gain)
            .FirstOrDefault();
        return best.attacker is null
            ? null
            : new MatchAction.Attack(own.photonID, best.attacker.instanceId, best.target?.instanceId);
    }

    static bool CanAttack(RuntimeCard card) => Rulebook.CheckAttack(card) is null;

    static bool HelpsToAttack(RuntimePower power) =>
        power.abilities.Exists(ability => Harm(ability) is not null || ability.Has(AbilityKeywords.Attack));

    MatchAction? UsePower()
    {
        if (keepsPower || Rulebook.CheckUsePower(state, own) is not null)
            return null;
        keepsPower = true;
        var target = ChooseTarget(own.korvPower!.abilities, null, out var isWorthIt);
        return isWorthIt ? new MatchAction.UsePower(own.photonID, target) : null;
    }

    /// <summary>Aims harm at the best enemy fighter whom it knocks out, and help at his own best fighter.</summary>
    TargetData? ChooseTarget(IReadOnlyList<RuntimeAbility> abilities, RuntimeCard? source, out bool isWorthIt)
    {
        isWorthIt = true;
        foreach (var ability in abilities.Where(ability => ability.triggerType == TriggerTypes.OnPlay))
        {
            var reach = ability.effect!.AreTargetsAvailable(
                state, own, source, ability, null, actualTargets: false, nonRandom: true);
            var harm = Harm(ability);
            // If it reaches only the enemy, it is meant for him, whatever it does.
            var isForEnemy = harm is not null || !reach.availablePlayers.Contains(own)
                && !reach.availableCards.Exists(card => card.ownerPlayer == own);
            if (!Effect.IsTargetingRequired(ability))
            {
                // If it hits both sides, the enemy has to lose more.
                isWorthIt = reach.availablePlayers.Count > 0
                    || reach.availableCards.Sum(card => (card.ownerPlayer == own) != isForEnemy ? 1 : -1) > 0;
                return null;
            }

            var side = isForEnemy ? Enemy : own;
            var reachesHero = reach.availablePlayers.Contains(side);
            var cards = reach.availableCards.FindAll(card =>
                card.ownerPlayer == side && (side == own || !card.HasKeyword(CardPassivesEnum.Stealth)));
            var best = harm is { } damage
                ? cards.Where(card => damage == 0 || LifeOf(card) <= damage).MaxBy(Worth)
                    ?? (reachesHero ? null : cards.MaxBy(Worth))
                : cards.MaxBy(card => (CanAttack(card), Worth(card)));
            if (best is not null)
                return TargetData.Card(best);
            if (reachesHero)
                return TargetData.Hero(side);
            isWorthIt = false;
            return null;
        }
        return null;
    }

    /// <summary>The damage of a harmful ability. 0 if it harms in another way, null if it helps.</summary>
    static int? Harm(RuntimeAbility ability)
    {
        int Value(AbilityKeywords key) => ability.Get(key, 0);
        return ability.abilityEffectType switch
        {
            AbilityEffect.ChangeStats when Value(AbilityKeywords.Life) < 0
                && Value(AbilityKeywords.Attack) <= 0 => -Value(AbilityKeywords.Life),
            AbilityEffect.ChangeStats when Value(AbilityKeywords.Attack) < 0 => 0,
            var effect when AbilityCheck.Harms(effect) => 0,
            _ => null,
        };
    }
}
