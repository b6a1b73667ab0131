using Korvu.Rules.Match;

namespace Korvu;

/// <summary>Changes stats of heroes and cards, such as Life, Attack, Mana and armour.</summary>
public class NormalChangeStats : Effect
{
    /// <summary>The delayed changes of Life, each with the stats of the hero or card that it changes.</summary>
    List<(OrderedMap<int, Stat> stats, StatModifier modifier)>? delayedLifeChanges;

    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var hero in targetPlayer)
        {
            if (abilityData.HasKeyword(AbilityKeywords.Durability) || abilityData.HasKeyword(AbilityKeywords.Attack))
                new EquiptOrBuffWeapon().ResolvePlayerTarget(state, [hero], abilityData, card);

            if (abilityData.Get(AbilityKeywords.Life) is { } life) ChangeLife(state, hero, life, abilityData, card);

            if (abilityData.Get(AbilityKeywords.Mana) is { } mana)
                hero.mana.AddModifier(CreateModifier(mana, abilityData), invokeUpdate: true);

            if (abilityData.Get(AbilityKeywords.Armor) is { } armor)
            {
                if (!state.isMasterGameState) hero.ShowEffect("FX_Armour_Gain");
                hero.armor.AddModifier(CreateModifier(armor, abilityData), invokeUpdate: true);
            }
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCard)
        {
            if (abilityData.Get(AbilityKeywords.Attack) is { } attack)
            {
                target.attack.AddModifier(CreateModifier(attack, abilityData), invokeUpdate: true);
                if (attack != 0) target.ShowEffect(attack > 0 ? "FX_Card_Trigger_Buff" : "FX_Card_Trigger_Debuff");
            }
            if (abilityData.GetLifeChange() is { } life) ChangeLife(state, target, life, abilityData, card);
        }
    }

    /// <summary>Removes delayed changes of Life that have not taken effect yet.</summary>
    public override void ClearEffect()
    {
        var changes = delayedLifeChanges ?? [];
        delayedLifeChanges = null;
        foreach (var (stats, modifier) in changes)
            if (modifier.delay != 0)
                modifier.RemoveFrom(stats);
    }

    void ChangeLife(GameState state, PlayerInfo hero, int amount, RuntimeAbility ability, RuntimeCard? source)
    {
        if (IsDelayed(ability))
        {
            AddLife(hero.stats, hero.life, amount, ability);
        }
        else if (amount < 0)
        {
            if (source is { cardType: CardTypesEnum.Fighter } or { definition.visuals.shootsAtHeroes: true })
                source.ShootAt(hero);
            EffectSolver.ProcessAttackingPlayer(hero, -amount + source.GetMasteryBonus());
        }
        else
        {
            hero.CountHealingForQuests();
            var life = hero.life;
            AddLife(hero.stats, life, Math.Min(amount, life.AmountToMaximum), ability);
        }
    }

    void ChangeLife(GameState state, RuntimeCard target, int amount, RuntimeAbility ability, RuntimeCard? source)
    {
        if (IsDelayed(ability) || amount >= 0)
        {
            AddLife(target.stats, target.life, amount, ability);
            return;
        }
        if (!state.isMasterGameState && source != null) ShowHit(source, target);
        EffectSolver.ProcessCardDamaged(target, -amount + source.GetMasteryBonus(), source);
    }

    void AddLife(OrderedMap<int, Stat> stats, Stat life, int amount, RuntimeAbility ability)
    {
        var modifier = CreateModifier(amount, ability);
        if (IsDelayed(ability)) (delayedLifeChanges ??= []).Add((stats, modifier));
        life.AddModifier(modifier, invokeUpdate: true);
    }

    static bool IsDelayed(RuntimeAbility ability) => ability.Get(AbilityKeywords.Delay, 0) >= 1;

    static StatModifier CreateModifier(int value, RuntimeAbility ability) => new(
        value,
        ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT),
        ability.Get(AbilityKeywords.Delay, 0),
        fromAura: false);

    static void ShowHit(RuntimeCard source, RuntimeCard target)
    {
        source.ShootAt(target);
        if (source.definition.visuals.hit is not "" and var hitEffect) target.ShowEffect(hitEffect);
    }
}
