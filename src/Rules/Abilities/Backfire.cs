using static Korvu.EffectTarget;
using static Varnkit.EffectSolver;

namespace Korvu;

/// <summary>What a hero may lose by his own deeds, at the worst. The computer looks at it before it acts.</summary>
public static class Backfire
{
    /// <summary>Nobody hurts himself who would have less than that left.</summary>
    const int Reserve = 5;

    /// <summary>Whether the hero would fall by it, or nearly so.</summary>
    public static bool IsReckless(PlayerInfo hero, int harm) => harm > 0 && hero.lifeLeft - harm < Reserve;

    /// <summary>By playing the card, or by using the power where there is none.</summary>
    public static int OfUse(PlayerInfo hero, IEnumerable<RuntimeAbility> abilities, TargetData? target, RuntimeCard? card) => abilities
        .Where(ability => ability.triggerType == TriggerTypes.OnPlay
            && (ReachesOwnSide(ability.target) || ability.target is Hero_Any or Any_Player or Anyone && target is { targetPlayer: true } && target.targetPhotonID == hero.photonID))
        .Sum(ability => DamageOf(ability, card));

    /// <summary>By a blow at a fighter, who answers it in more than one way.</summary>
    public static int OfBlow(RuntimeCard weapon, RuntimeCard attacked) =>
        AttackOf(attacked) + (attacked.HasKeyword(CardPassivesEnum.Redirect) ? AttackOf(weapon) : 0)
        + weapon.abilities.Where(static ability => ability.triggerType == TriggerTypes.OnAttack && ReachesOwnSide(ability.target)).Sum(ability => DamageOf(ability, weapon))
        + attacked.abilities.Where(static ability => IsSetOffByBlow(ability.triggerType) && ReachesOtherSide(ability.target)).Sum(ability => DamageOf(ability, attacked));

    static int DamageOf(RuntimeAbility ability, RuntimeCard? card) =>
        ability.abilityEffectType == AbilityEffect.ChangeStats && ability.Get(AbilityKeywords.Life) is < 0 and var life ? card.MasteryBonus() - life : 0;

    static bool IsSetOffByBlow(TriggerTypes trigger) => trigger is TriggerTypes.OnDamaged or TriggerTypes.Frenzy or TriggerTypes.Enrage or TriggerTypes.OnDeath;

    static bool ReachesOwnSide(EffectTarget kind) => kind is Hero_Player or All_Player or All_Player_Random or All_Player_Random_Split || ReachesBothSides(kind);

    static bool ReachesOtherSide(EffectTarget kind) =>
        kind is Hero_Enemy or Any_Enemy or All_Enemy or All_Enemy_Random or All_Enemy_Random_Split || ReachesBothSides(kind);

    static bool ReachesBothSides(EffectTarget kind) =>
        kind is Hero_Everyone or Hero_Random or All_Everyone or All_Everyone_Random or All_Everyone_Random_Split;
}
