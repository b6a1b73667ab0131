/*
 * Scores attacks in points so that they can be compared, where higher is better for the attacker.
 * A card is valued by its attack, life and lasting abilities, and damage costs either that full
 * value or a small part of it. Keywords change who takes damage and how much.
 */
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Rates an attack by what the opponent loses, minus what the attacking player loses.</summary>
static class AttackRating
{
    const double RepeatableAbilityValue = 4;
    const double ValuePerDamage = 0.8;

    /// <summary>
    /// A 3/4 attacker against a plain 2/3 target destroys it for 7 points and loses 2 * 0.8, which
    /// gives 5.4.
    /// </summary>
    public static double RateAttack(RuntimeCard attacker, RuntimeCard target)
    {
        var damage = GetAttack(attacker);
        var counterDamage = GetAttack(target);
        // Must come before the Block check, because here the attacker also takes its own damage.
        if (target.HasKeyword(CardPassivesEnum.Redirect))
            return RateKeywordRemoval(target) - RateLoss(attacker, damage + counterDamage);
        if (target.HasKeyword(CardPassivesEnum.Block))
            return RateKeywordRemoval(target) - RateLoss(attacker, counterDamage);
        return RateLoss(target, damage) - RateLoss(attacker, counterDamage);
    }

    /// <summary>
    /// The doubling starts at exactly 15 life.
    /// </summary>
    public static double RateAttackOnHero(RuntimeCard attacker, int heroLife) =>
        GetAttack(attacker) * (heroLife > 15 ? 1 : 2);

    /// <summary>Redirect and Block protect a card from one attack and are then removed.</summary>
    static double RateKeywordRemoval(RuntimeCard target) => RateCard(target) / 2;

    static double RateLoss(RuntimeCard card, int damage)
    {
        // The hero takes the damage instead of the weapon.
        if (card.cardType == CardTypesEnum.Weapon)
            return damage;
        if (card.HasKeyword(CardPassivesEnum.Block))
            return damage > 0 ? 1 : 0;
        // Tough wins if a card has both keywords. The reduction can make damage negative, hence
        // the Math.Max below.
        damage -= card.HasKeyword(CardPassivesEnum.Tough) ? 1 : card.HasKeyword(CardPassivesEnum.Unbreakable) ? 2 : 0;
        return damage >= GetLife(card) ? RateCard(card) : Math.Max(damage, 0) * ValuePerDamage;
    }

    static double RateCard(RuntimeCard card) =>
        GetAttack(card) * 2 + GetLife(card) + (card.runtimeAbilities.Any(CanFireAgain) ? RepeatableAbilityValue : 0);

    /// <summary>
    /// Any trigger not listed here counts as repeatable, including ones added later.
    /// </summary>
    static bool CanFireAgain(RuntimeAbility ability) =>
        ability.triggerType
            is not (TriggerTypes.OnPlay or TriggerTypes.Combo or TriggerTypes.OnDeath or TriggerTypes.OnCardDrawn);

    public static int GetAttack(RuntimeCard card) => card.attack.effectiveValue;

    public static int GetLife(RuntimeCard card) => card.life.effectiveValue;
}
