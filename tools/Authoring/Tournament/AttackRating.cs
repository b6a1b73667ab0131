using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Rates attacks for <see cref="SensiblePlayer"/>: what the enemy loses minus what the player loses. The value of a
/// fighter is its Life plus twice its Attack.
/// </summary>
static class AttackRating
{
    /// <summary>The additional value of a fighter whose ability can fire several times.</summary>
    const double RepeatedAbilityValue = 4;

    /// <summary>The value of 1 damage to a fighter that survives.</summary>
    const double DamageValue = 0.8;

    public static double RateAttack(RuntimeCard attacker, RuntimeCard target)
    {
        var damage = GetAttack(attacker);
        var counterDamage = GetAttack(target);
        if (target.HasKeyword(CardPassivesEnum.Redirect))
            return RateKeywordRemoval(target) - RateLoss(attacker, damage + counterDamage);
        if (target.HasKeyword(CardPassivesEnum.Block))
            return RateKeywordRemoval(target) - RateLoss(attacker, counterDamage);
        return RateLoss(target, damage) - RateLoss(attacker, counterDamage);
    }

    /// <summary>An attack on a hero with 15 Life or less counts double.</summary>
    public static double RateHeroAttack(RuntimeCard attacker, int heroLife) =>
        GetAttack(attacker) * (heroLife > 15 ? 1 : 2);

    /// <summary>The value of removing the keyword Block or Redirect, which would stop a later attack.</summary>
    static double RateKeywordRemoval(RuntimeCard target) => RateCard(target) / 2;

    /// <summary>
    /// The value that the owner of a card loses by this damage. If the card is a weapon, the hero takes the damage.
    /// </summary>
    static double RateLoss(RuntimeCard card, int damage)
    {
        if (card.cardType == CardTypesEnum.Weapon)
            return damage;
        if (card.HasKeyword(CardPassivesEnum.Block))
            return damage > 0 ? 1 : 0;
        damage -= card.HasKeyword(CardPassivesEnum.Tough) ? 1 : card.HasKeyword(CardPassivesEnum.Unbreakable) ? 2 : 0;
        return damage >= GetLife(card) ? RateCard(card) : Math.Max(damage, 0) * DamageValue;
    }

    static double RateCard(RuntimeCard card) =>
        GetAttack(card) * 2 + GetLife(card) + (card.runtimeAbilities.Any(CanFireAgain) ? RepeatedAbilityValue : 0);

    static bool CanFireAgain(RuntimeAbility ability) =>
        ability.triggerType
            is not (TriggerTypes.OnPlay or TriggerTypes.Combo or TriggerTypes.OnDeath or TriggerTypes.OnCardDrawn);

    public static int GetAttack(RuntimeCard card) => card.attack.effectiveValue;

    public static int GetLife(RuntimeCard card) => card.life.effectiveValue;
}
