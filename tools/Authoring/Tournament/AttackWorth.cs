using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Rates attacks by points. A fighter is worth two points for each Attack, and one for each Life.</summary>
static class AttackWorth
{
    /// <summary>The points for an ability that can fire several times.</summary>
    const double Habit = 4;

    /// <summary>The points for 1 damage to a fighter who survives.</summary>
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

    /// <summary>An attack on a hero counts double when he is weak.</summary>
    public static double OnHero(RuntimeCard attacker, int heroLife) => AttackOf(attacker) * (heroLife > 15 ? 1 : 2);

    /// <summary>The points for using up a shield, which would stop a later attack.</summary>
    static double Unshielded(RuntimeCard target) => Worth(target) / 2;

    /// <summary>The points that the owner loses. For a weapon, its hero takes the damage.</summary>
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
        ability.triggerType
            is not (TriggerTypes.OnPlay or TriggerTypes.Combo or TriggerTypes.OnDeath or TriggerTypes.OnCardDrawn);

    public static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    public static int LifeOf(RuntimeCard card) => card.life.effectiveValue;
}
