using Korvu.Gameplay;
using Korvu.Records.Content.Checks;
using Varnkit;
using static Korvu.Authoring.Tournament.AttackRating;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Plays like a sensible new player, who spends all his mana and makes the best attacks.</summary>
class SensiblePlayer(GameState state, PlayerInfo player)
{
    readonly HashSet<RuntimeCard> rejectedCards = [];
    bool hasConsideredPower;

    PlayerInfo Enemy => state.GetOppositePlayer(player.photonID)!;

    int Mana => player.mana.effectiveValue;

    List<RuntimeCard> Hand => player.hand.cards;

    /// <summary>Each action of the turn must be executed before the next one is requested.</summary>
    public IEnumerable<PlayerAction> ChooseActions()
    {
        rejectedCards.Clear();
        hasConsideredPower = false;
        while (ChooseNextAction() is { } action)
            yield return action;

        PlayerAction? ChooseNextAction() =>
            ChooseCard() ?? (HelpsToAttack(player.korvPower!) ? ConsiderPower() : null)
            ?? ChooseBestAttack() ?? ConsiderPower();
    }

    static int RateStats(RuntimeCard card) => GetAttack(card) * 2 + GetLife(card);

    PlayerAction? ChooseCard()
    {
        foreach (var card in Hand.OrderByDescending(GetTemporaryManaGain).ThenBy(ShouldFollowAnotherCard)
            .ThenByDescending(card => card.definition.manaCost).ToArray())
        {
            if (Rulebook.FindPlayRefusal(state, card) is not null || rejectedCards.Contains(card))
                continue;
            var target = ChooseTarget(card.runtimeAbilities, card, out var isWorthUsing);
            var isWorthPlaying = card.cardType switch
            {
                CardTypesEnum.Fighter => true,
                CardTypesEnum.Weapon => player.weapons.cards.Count == 0,
                _ => isWorthUsing && GetTemporaryManaGain(card) is var extraMana
                    && (extraMana <= 0 || AllowsAnotherCard(extraMana)),
            };
            if (!isWorthPlaying)
            {
                rejectedCards.Add(card);
                continue;
            }

            rejectedCards.Clear();
            return new PlayerAction.PlayCard(player.photonID, card.instanceId, player.board.cards.Count, target);
        }
        return null;
    }

    static int GetTemporaryManaGain(RuntimeCard card) => card.runtimeAbilities
        .Where(ability => ability.HasKeyword(AbilityKeywords.Duration))
        .Sum(ability => ability.Get(AbilityKeywords.Mana, 0));

    bool AllowsAnotherCard(int extraMana) =>
        Hand.Exists(card => card.definition.manaCost > Mana && card.definition.manaCost <= Mana + extraMana);

    /// <summary>A Combo ability only fires if another card was played earlier in the turn.</summary>
    bool ShouldFollowAnotherCard(RuntimeCard card) =>
        player.cardsPlayedThisTurn == 0
        && card.runtimeAbilities.Any(ability => ability.triggerType == TriggerTypes.Combo)
        && Hand.Exists(other => other != card && other.definition.manaCost + card.definition.manaCost <= Mana);

    PlayerAction? ChooseBestAttack()
    {
        var defenders = Enemy.board.cards.FindAll(card =>
            GetLife(card) > 0 && !card.HasKeyword(CardPassivesEnum.Stealth));
        var guardians = defenders.FindAll(card => card.HasKeyword(CardPassivesEnum.Guardian));
        var attackers = player.board.cards.Concat(player.weapons.cards).Where(CanAttack).ToArray();
        bool CanAttackHero(RuntimeCard attacker) =>
            guardians.Count == 0 && !attacker.HasKeyword(CardPassivesEnum.Eager);

        var canDefeatHero = attackers.Where(CanAttackHero).Sum(GetAttack) >= Enemy.lifeAndArmor;
        var bestAttack = attackers
            .SelectMany(attacker => (guardians.Count > 0 ? guardians : defenders)
                .Select(target =>
                    (attacker, target: (RuntimeCard?)target, gain: canDefeatHero ? 0 : RateAttack(attacker, target)))
                .Concat(CanAttackHero(attacker)
                    ? [(attacker, null, RateAttackOnHero(attacker, Enemy.lifeAndArmor))] : []))
            .Where(option => option.gain > 0)
            .OrderByDescending(option => option.gain)
            .FirstOrDefault();
        return bestAttack.attacker is null
            ? null
            : new PlayerAction.Attack(player.photonID, bestAttack.attacker.instanceId, bestAttack.target?.instanceId);
    }

    static bool CanAttack(RuntimeCard card) => Rulebook.FindAttackRefusal(card) is null;

    static bool HelpsToAttack(RuntimePower power) =>
        power.abilities.Exists(ability =>
        {
            var isHarmful = GetDamageIfHarmful(ability) is not null;
            return isHarmful || ability.HasKeyword(AbilityKeywords.Attack);
        });

    PlayerAction? ConsiderPower()
    {
        if (hasConsideredPower || Rulebook.FindPowerRefusal(state, player) is not null)
            return null;
        hasConsideredPower = true;
        var target = ChooseTarget(player.korvPower!.abilities, source: null, out var isWorthUsing);
        return isWorthUsing ? new PlayerAction.UsePower(player.photonID, target) : null;
    }

    /// <summary>
    /// Chooses a target for the first OnPlay ability. Returns null if that ability needs no target, or if no target is
    /// suitable.
    /// </summary>
    TargetData? ChooseTarget(IReadOnlyList<RuntimeAbility> abilities, RuntimeCard? source, out bool isWorthUsing)
    {
        isWorthUsing = true;
        foreach (var ability in abilities.Where(ability => ability.triggerType == TriggerTypes.OnPlay))
        {
            var targets = ability.effect!.AreTargetsAvailable(
                state, player, source, ability, targetData: null, actualTargets: false, nonRandom: true);
            var damageIfHarmful = GetDamageIfHarmful(ability);
            var isForEnemy = damageIfHarmful is not null || !targets.availablePlayers.Contains(player)
                && !targets.availableCards.Exists(card => card.ownerPlayer == player);
            if (!Effect.IsTargetingRequired(ability))
            {
                isWorthUsing = targets.availablePlayers.Count > 0
                    || targets.availableCards.Sum(card => (card.ownerPlayer == player) != isForEnemy ? 1 : -1) > 0;
                return null;
            }

            var targetPlayer = isForEnemy ? Enemy : player;
            var canTargetHero = targets.availablePlayers.Contains(targetPlayer);
            var cards = targets.availableCards.FindAll(card => card.ownerPlayer == targetPlayer
                && (targetPlayer == player || !card.HasKeyword(CardPassivesEnum.Stealth)));
            var harmsWithoutDamage = damageIfHarmful == 0;
            var bestTarget = damageIfHarmful is { } damage
                ? cards.Where(card => harmsWithoutDamage || GetLife(card) <= damage).MaxBy(RateStats)
                    ?? (canTargetHero ? null : cards.MaxBy(RateStats))
                : cards.MaxBy(card => (CanAttack(card), RateStats(card)));
            if (bestTarget is not null)
                return TargetData.Card(bestTarget);
            if (canTargetHero)
                return TargetData.Hero(targetPlayer);
            isWorthUsing = false;
            return null;
        }
        return null;
    }

    /// <summary>Returns null if the ability is not harmful, and 0 if the ability harms without damage.</summary>
    static int? GetDamageIfHarmful(RuntimeAbility ability)
    {
        int GetValue(AbilityKeywords key) => ability.Get(key, 0);
        return ability.abilityEffectType switch
        {
            AbilityEffect.ChangeStats when GetValue(AbilityKeywords.Life) < 0
                && GetValue(AbilityKeywords.Attack) <= 0 => -GetValue(AbilityKeywords.Life),
            AbilityEffect.ChangeStats when GetValue(AbilityKeywords.Attack) < 0 => 0,
            var effect when AbilityCheck.AlwaysHarms(effect) => 0,
            _ => null,
        };
    }
}
