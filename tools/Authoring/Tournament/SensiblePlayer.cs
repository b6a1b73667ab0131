using Korvu.Gameplay;
using Korvu.Records.Content.Checks;
using Varnkit;
using static Korvu.Authoring.Tournament.AttackRating;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Plays like a sensible new player: he spends all his mana and makes the best attack. He uses all cards by the same
/// rules, so the results show which cards are strong.
/// </summary>
class SensiblePlayer(GameState state, PlayerInfo own)
{
    readonly HashSet<RuntimeCard> rejectedCards = [];
    bool hasTriedPower;

    PlayerInfo Enemy => state.GetOppositePlayer(own.photonID)!;

    int Mana => own.mana.effectiveValue;

    List<RuntimeCard> Hand => own.hand.cards;

    /// <summary>
    /// Returns the actions of a turn. Each must be executed before the next one is requested.
    /// </summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        rejectedCards.Clear();
        hasTriedPower = false;
        while (NextAction() is { } action)
            yield return action;

        MatchAction? NextAction() =>
            PlayCard() ?? (HelpsToAttack(own.korvPower!) ? UsePower() : null) ?? Attack() ?? UsePower();
    }

    static int RateCard(RuntimeCard card) => GetAttack(card) * 2 + GetLife(card);

    MatchAction? PlayCard()
    {
        foreach (var card in Hand.OrderByDescending(GetTemporaryMana).ThenBy(NeedsEarlierCard)
            .ThenByDescending(card => card.definition.manaCost).ToArray())
        {
            if (Rulebook.CheckPlay(state, card) is not null || rejectedCards.Contains(card))
                continue;
            var target = ChooseTarget(card.runtimeAbilities, card, out var isUseful);
            var isPlayable = card.cardType switch
            {
                CardTypesEnum.Fighter => true,
                CardTypesEnum.Weapon => own.weapons.cards.Count == 0,
                _ => isUseful && (GetTemporaryMana(card) is var mana && (mana <= 0 || AllowsAnotherCard(mana))),
            };
            if (!isPlayable)
            {
                rejectedCards.Add(card);
                continue;
            }

            rejectedCards.Clear();
            return new MatchAction.PlayCard(own.photonID, card.instanceId, own.board.cards.Count, target);
        }
        return null;
    }

    /// <summary>
    /// Returns the mana that a card gives for this turn. Such a card is played first, and only if the mana is enough
    /// for another card.
    /// </summary>
    static int GetTemporaryMana(RuntimeCard card) => card.runtimeAbilities
        .Where(ability => ability.Has(AbilityKeywords.Duration))
        .Sum(ability => ability.Get(AbilityKeywords.Mana, 0));

    bool AllowsAnotherCard(int mana) =>
        Hand.Exists(card => card.definition.manaCost > Mana && card.definition.manaCost <= Mana + mana);

    /// <summary>
    /// Whether another card should be played before this one, because its Combo needs it and there is mana for both.
    /// </summary>
    bool NeedsEarlierCard(RuntimeCard card) =>
        own.cardsPlayedThisTurn == 0 && card.runtimeAbilities.Any(ability => ability.triggerType == TriggerTypes.Combo)
        && Hand.Exists(other => other != card && other.definition.manaCost + card.definition.manaCost <= Mana);

    /// <summary>Chooses the attack with the best rating.</summary>
    MatchAction? Attack()
    {
        var defenders = Enemy.board.cards.FindAll(card =>
            GetLife(card) > 0 && !card.HasKeyword(CardPassivesEnum.Stealth));
        var guardians = defenders.FindAll(card => card.HasKeyword(CardPassivesEnum.Guardian));
        var attackers = own.board.cards.Concat(own.weapons.cards).Where(CanAttack).ToArray();
        bool ReachesHero(RuntimeCard attacker) => guardians.Count == 0 && !attacker.HasKeyword(CardPassivesEnum.Eager);

        var canFinish = attackers.Where(ReachesHero).Sum(GetAttack) >= Enemy.damageToDefeat;
        var best = attackers
            .SelectMany(attacker => (guardians.Count > 0 ? guardians : defenders)
                .Select(target =>
                    (attacker, target: (RuntimeCard?)target, gain: canFinish ? 0 : RateAttack(attacker, target)))
                .Concat(ReachesHero(attacker)
                    ? [(attacker, null, RateHeroAttack(attacker, Enemy.damageToDefeat))] : []))
            .Where(option => option.gain > 0)
            .OrderByDescending(option => option.gain)
            .FirstOrDefault();
        return best.attacker is null
            ? null
            : new MatchAction.Attack(own.photonID, best.attacker.instanceId, best.target?.instanceId);
    }

    static bool CanAttack(RuntimeCard card) => Rulebook.CheckAttack(card) is null;

    static bool HelpsToAttack(RuntimePower power) =>
        power.abilities.Exists(ability => GetHarm(ability) is not null || ability.Has(AbilityKeywords.Attack));

    MatchAction? UsePower()
    {
        if (hasTriedPower || Rulebook.CheckUsePower(state, own) is not null)
            return null;
        hasTriedPower = true;
        var target = ChooseTarget(own.korvPower!.abilities, null, out var isWorthIt);
        return isWorthIt ? new MatchAction.UsePower(own.photonID, target) : null;
    }

    /// <summary>
    /// Chooses the best enemy fighter that the ability kills, or the player's best fighter if the ability helps.
    /// Returns null if no target is needed.
    /// </summary>
    /// <param name="isUseful">False if the ability should not be used now.</param>
    TargetData? ChooseTarget(IReadOnlyList<RuntimeAbility> abilities, RuntimeCard? source, out bool isWorthIt)
    {
        isWorthIt = true;
        foreach (var ability in abilities.Where(ability => ability.triggerType == TriggerTypes.OnPlay))
        {
            var reach = ability.effect!.AreTargetsAvailable(
                state, own, source, ability, null, actualTargets: false, nonRandom: true);
            var harm = GetHarm(ability);
            // An ability that can only reach the enemy is always meant for him.
            var isForEnemy = harm is not null || !reach.availablePlayers.Contains(own)
                && !reach.availableCards.Exists(card => card.ownerPlayer == own);
            if (!Effect.IsTargetingRequired(ability))
            {
                // An ability that affects both sides must affect more enemies than own fighters.
                isWorthIt = reach.availablePlayers.Count > 0
                    || reach.availableCards.Sum(card => (card.ownerPlayer == own) != isForEnemy ? 1 : -1) > 0;
                return null;
            }

            var side = isForEnemy ? Enemy : own;
            var reachesHero = reach.availablePlayers.Contains(side);
            var cards = reach.availableCards.FindAll(card =>
                card.ownerPlayer == side && (side == own || !card.HasKeyword(CardPassivesEnum.Stealth)));
            var best = harm is { } damage
                ? cards.Where(card => damage == 0 || GetLife(card) <= damage).MaxBy(RateCard)
                    ?? (reachesHero ? null : cards.MaxBy(RateCard))
                : cards.MaxBy(card => (CanAttack(card), RateCard(card)));
            if (best is not null)
                return TargetData.Card(best);
            if (reachesHero)
                return TargetData.Hero(side);
            isWorthIt = false;
            return null;
        }
        return null;
    }

    /// <summary>Returns the damage of a harmful ability, 0 if it harms in another way, or null if it helps.</summary>
    static int? GetHarm(RuntimeAbility ability)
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
