using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>What an attack gains, in points of which a plain fighter is worth two for its Attack and one for its Life.</summary>
static class AttackWorth
{
    /// <summary>What a card is worth beyond its numbers if it does something again and again.</summary>
    const double Habit = 4;

    /// <summary>What a point of damage is worth that knocks nobody out.</summary>
    const double Scratch = 0.8;

    public static double Of(RuntimeCard attacker, RuntimeCard target)
    {
        var blow = AttackOf(attacker);
        var counter = AttackOf(target);
        if (target.HasKeyword(CardPassivesEnum.Redirect))
            return Unshielded(target) - Lost(attacker, blow + counter);
        if (target.HasKeyword(CardPassivesEnum.Block))
            return Unshielded(target) - Lost(attacker, counter);
        return Lost(target, blow) - Lost(attacker, counter);
    }

    /// <summary>The nearer the end, the more a blow at the hero counts.</summary>
    public static double OnHero(RuntimeCard attacker, int heroLife) => AttackOf(attacker) * (heroLife > 15 ? 1 : 2);

    /// <summary>A shield is in the way of all attacks that follow.</summary>
    static double Unshielded(RuntimeCard target) => Worth(target) / 2;

    /// <summary>What is lost of a card by the damage; of a weapon's bearer, Life.</summary>
    static double Lost(RuntimeCard card, int damage)
    {
        if (card.cardType == CardTypesEnum.Weapon)
            return damage;
        if (card.HasKeyword(CardPassivesEnum.Block))
            return damage > 0 ? 1 : 0;
        damage -= card.HasKeyword(CardPassivesEnum.Tough) ? 1 : card.HasKeyword(CardPassivesEnum.Unbreakable) ? 2 : 0;
        return damage >= LifeOf(card) ? Worth(card) : Math.Max(damage, 0) * Scratch;
    }

    static double Worth(RuntimeCard card) =>
        AttackOf(card) * 2 + LifeOf(card) + (card.runtimeAbilities.Any(DoesItAgain) ? Habit : 0);

    static bool DoesItAgain(RuntimeAbility ability) =>
        ability.triggerType is not (TriggerTypes.OnPlay or TriggerTypes.Combo or TriggerTypes.OnDeath or TriggerTypes.OnCardDrawn);

    public static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    public static int LifeOf(RuntimeCard card) => card.life.effectiveValue;
}
