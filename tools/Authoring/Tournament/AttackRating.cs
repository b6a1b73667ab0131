using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Rates attacks for <see cref="SensiblePlayer"/>: what the enemy loses minus what the player loses. A fighter counts
/// two points for each point of Attack, and one for each point of Life.
/// </summary>
static class AttackRating
{
    /// <summary>The points of a fighter with an ability that can fire several times.</summary>
    const double RepeatedAbilityPoints = 4;

    /// <summary>The points for 1 damage to a fighter who survives.</summary>
    const double DamagePoints = 0.8;

    public static double RateAttack(RuntimeCard attacker, RuntimeCard target)
    {
        var damage = GetAttack(attacker);
        var counterDamage = GetAttack(target);
        if (target.HasKeyword(CardPassivesEnum.Redirect))
            return RateShield(target) - RateLoss(attacker, damage + counterDamage);
        if (target.HasKeyword(CardPassivesEnum.Block))
            return RateShield(target) - RateLoss(attacker, counterDamage);
        return RateLoss(target, damage) - RateLoss(attacker, counterDamage);
    }

    /// <summary>An attack on a hero with 15 Life or less counts double.</summary>
    public static double RateHeroAttack(RuntimeCard attacker, int heroLife) =>
        GetAttack(attacker) * (heroLife > 15 ? 1 : 2);

    /// <summary>The points for removing a shield, which would otherwise stop a later attack.</summary>
    static double RateShield(RuntimeCard target) => RateCard(target) / 2;

    /// <summary>
    /// The points that the owner of a card loses by this damage. With a weapon, the hero takes the damage.
    /// </summary>
    static double RateLoss(RuntimeCard card, int damage)
    {
        if (card.cardType == CardTypesEnum.Weapon)
            return damage;
        if (card.HasKeyword(CardPassivesEnum.Block))
            return damage > 0 ? 1 : 0;
        damage -= card.HasKeyword(CardPassivesEnum.Tough) ? 1 : card.HasKeyword(CardPassivesEnum.Unbreakable) ? 2 : 0;
        return damage >= GetLife(card) ? RateCard(card) : Math.Max(damage, 0) * DamagePoints;
    }

    static double RateCard(RuntimeCard card) =>
        GetAttack(card) * 2 + GetLife(card) + (card.runtimeAbilities.Any(CanFireAgain) ? RepeatedAbilityPoints : 0);

    static bool CanFireAgain(RuntimeAbility ability) =>
        ability.triggerType
            is not (TriggerTypes.OnPlay or TriggerTypes.Combo or TriggerTypes.OnDeath or TriggerTypes.OnCardDrawn);

    public static int GetAttack(RuntimeCard card) => card.attack.effectiveValue;

    public static int GetLife(RuntimeCard card) => card.life.effectiveValue;
}
