using Korvu.Gameplay;
using Korvu.Records.Content.Checks;
using Varnkit;
using static Korvu.Authoring.Tournament.AttackWorth;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Plays as a newcomer with common sense does: spends its mana, and makes the attack that gains the most, shields and all.
/// It knows no card by name, so that its results say something about the cards.
/// </summary>
class SensiblePlayer(GameState state, PlayerInfo own)
{
    readonly HashSet<RuntimeCard> kept = [];
    bool keepsPower;

    PlayerInfo Enemy => state.GetOppositePlayer(own.photonID)!;

    int Mana => own.mana.effectiveValue;

    List<RuntimeCard> Hand => own.hand.cards;

    /// <summary>What it does in one turn, one action after the other, until nothing is left that is worth doing.</summary>
    public IEnumerable<MatchAction> PlayTurn()
    {
        kept.Clear();
        keepsPower = false;
        while ((PlayCard() ?? (HelpsToAttack(own.korvPower!) ? UsePower() : null) ?? Attack() ?? UsePower()) is { } action)
            yield return action;
    }

    static int Worth(RuntimeCard card) => AttackOf(card) * 2 + LifeOf(card);

    MatchAction? PlayCard()
    {
        foreach (var card in Hand.OrderByDescending(ManaFrom).ThenBy(WaitsForAnother).ThenByDescending(card => card.definition.manaCost).ToArray())
        {
            if (Rulebook.WhyNotPlay(state, card) is not null || kept.Contains(card))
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

    /// <summary>Mana that a card gives for this turn only. Such a card goes first, in a turn in which its mana buys something.</summary>
    static int ManaFrom(RuntimeCard card) => card.runtimeAbilities
        .Where(ability => ability.Has(AbilityKeywords.Duration))
        .Sum(ability => ability.Get(AbilityKeywords.Mana, 0));

    bool BuysSomething(int mana) =>
        Hand.Exists(card => card.definition.manaCost > Mana && card.definition.manaCost <= Mana + mana);

    /// <summary>A combo card is better as the second one of the turn, when there is mana for two.</summary>
    bool WaitsForAnother(RuntimeCard card) =>
        own.cardsPlayedThisTurn == 0 && card.runtimeAbilities.Any(ability => ability.triggerType == TriggerTypes.Combo)
        && Hand.Exists(other => other != card && other.definition.manaCost + card.definition.manaCost <= Mana);

    /// <summary>Makes the attack that gains the most, one at a time, since each changes the board.</summary>
    MatchAction? Attack()
    {
        var defenders = Enemy.board.cards.FindAll(card => LifeOf(card) > 0 && !card.HasKeyword(CardPassivesEnum.Stealth));
        var guardians = defenders.FindAll(card => card.HasKeyword(CardPassivesEnum.Guardian));
        var attackers = own.board.cards.Concat(own.weapons.cards).Where(CanAttack).ToArray();
        bool ReachesHero(RuntimeCard attacker) => guardians.Count == 0 && !attacker.HasKeyword(CardPassivesEnum.Eager);

        var canFinish = attackers.Where(ReachesHero).Sum(AttackOf) >= Enemy.lifeLeft;
        var best = attackers
            .SelectMany(attacker => (guardians.Count > 0 ? guardians : defenders)
                .Select(target => (attacker, target: (RuntimeCard?)target, gain: canFinish ? 0 : Of(attacker, target)))
                .Concat(ReachesHero(attacker) ? [(attacker, null, OnHero(attacker, Enemy.lifeLeft))] : []))
            .Where(option => option.gain > 0)
            .OrderByDescending(option => option.gain)
            .FirstOrDefault();
        return best.attacker is null ? null : new MatchAction.Strike(own.photonID, best.attacker.instanceId, best.target?.instanceId);
    }

    static bool CanAttack(RuntimeCard card) => Rulebook.WhyNotStrike(card) is null;

    static bool HelpsToAttack(RuntimePower power) =>
        power.abilities.Exists(ability => Harm(ability) is not null || ability.Has(AbilityKeywords.Attack));

    MatchAction? UsePower()
    {
        if (keepsPower || Rulebook.WhyNotUsePower(state, own) is not null)
            return null;
        keepsPower = true;
        var target = ChooseTarget(own.korvPower!.abilities, null, out var isWorthIt);
        return isWorthIt ? new MatchAction.UsePower(own.photonID, target) : null;
    }

    /// <summary>Harm goes to the enemy's best card that it knocks out, help to the own best one.</summary>
    TargetData? ChooseTarget(IReadOnlyList<RuntimeAbility> abilities, RuntimeCard? source, out bool isWorthIt)
    {
        isWorthIt = true;
        foreach (var ability in abilities.Where(ability => ability.triggerType == TriggerTypes.OnPlay))
        {
            var reach = ability.effect!.AreTargetsAvailable(state, own, source, ability, null, actualTargets: false, nonRandom: true);
            var harm = Harm(ability);
            // What reaches only the others is meant for them, whatever it does.
            var isForEnemy = harm is not null || !reach.availablePlayers.Contains(own) && !reach.availableCards.Exists(card => card.ownerPlayer == own);
            if (!Effect.IsTargetingRequired(ability))
            {
                // What hits both sides is worth it when the other side loses more.
                isWorthIt = reach.availablePlayers.Count > 0 || reach.availableCards.Sum(card => (card.ownerPlayer == own) != isForEnemy ? 1 : -1) > 0;
                return null;
            }

            var side = isForEnemy ? Enemy : own;
            var cards = reach.availableCards.Where(card => card.ownerPlayer == side && (side == own || !card.HasKeyword(CardPassivesEnum.Stealth))).ToArray();
            var best = harm is { } damage
                ? cards.Where(card => damage == 0 || LifeOf(card) <= damage).MaxBy(Worth) ?? (reach.availablePlayers.Contains(side) ? null : cards.MaxBy(Worth))
                : cards.MaxBy(card => (CanAttack(card), Worth(card)));
            if (best is not null)
                return TargetData.Card(best);
            if (reach.availablePlayers.Contains(side))
                return TargetData.Hero(side);
            isWorthIt = false;
            return null;
        }
        return null;
    }

    /// <summary>The damage of a harmful ability, 0 when it harms in another way, null when it helps.</summary>
    static int? Harm(RuntimeAbility ability)
    {
        int Value(AbilityKeywords key) => ability.Get(key, 0);
        return ability.abilityEffectType switch
        {
            AbilityEffect.ChangeStats when Value(AbilityKeywords.Life) < 0 && Value(AbilityKeywords.Attack) <= 0 => -Value(AbilityKeywords.Life),
            AbilityEffect.ChangeStats when Value(AbilityKeywords.Attack) < 0 => 0,
            var effect when AbilityCheck.Harms(effect) => 0,
            _ => null,
        };
    }
}
