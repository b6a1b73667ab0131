/*
 * Applies the stat changes of one ability to heroes or cards. A change becomes a StatModifier with
 * the ability's Duration and Delay, except that a loss of Life without a Delay is dealt as damage
 * through EffectSolver. Attack and Durability for a hero go to the hero's weapon through
 * EquiptOrBuffWeapon. Life modifiers with a Delay are also kept in delayedLifeChanges, from which
 * ClearEffect withdraws those that have not started.
 */
using Korvu.Rules.Match;

namespace Korvu;

public class NormalChangeStats : Effect
{
    /// <summary>
    /// Each modifier is stored with the stats of its target, because RemoveFrom needs them. Null
    /// until the first delayed change.
    /// </summary>
    List<(OrderedMap<int, Stat> stats, StatModifier modifier)>? delayedLifeChanges;

    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var hero in targetPlayer)
        {
            if (abilityData.HasKeyword(AbilityKeywords.Durability) || abilityData.HasKeyword(AbilityKeywords.Attack))
                new EquiptOrBuffWeapon().ResolvePlayerTarget(state, [hero], abilityData, card);

            if (abilityData.Get(AbilityKeywords.Life) is { } life) ChangeHeroLife(hero, life, abilityData, card);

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
                // An Attack change of 0 still adds a modifier but shows no effect.
                if (attack != 0) target.ShowEffect(attack > 0 ? "FX_Card_Trigger_Buff" : "FX_Card_Trigger_Debuff");
            }
            if (abilityData.GetLifeOrDurability() is { } life) ChangeCardLife(state, target, life, abilityData, card);
        }
    }

    /// <summary>
    /// Purify calls this for the abilities of a card that it purifies. A modifier whose delay has
    /// reached 0 is already in force and stays.
    /// </summary>
    public override void ClearEffect()
    {
        var changes = delayedLifeChanges ?? [];
        delayedLifeChanges = null;
        foreach (var (stats, modifier) in changes)
        {
            var isStillDelayed = modifier.delay != 0;
            if (isStillDelayed)
                modifier.RemoveFrom(stats);
        }
    }

    void ChangeHeroLife(PlayerInfo hero, int amount, RuntimeAbility ability, RuntimeCard? source)
    {
        if (IsDelayed(ability))
        {
            AddLifeModifier(hero.stats, hero.life, amount, ability);
        }
        else if (amount < 0)
        {
            if (source is { cardType: CardTypesEnum.Fighter } or { definition.visuals.shootsAtHeroes: true })
                source.ShowShotAt(hero);
            // Damage is a positive number: a Life of -3 from a spell with the Mastery bonus deals
            // 3 + 1 = 4. Without a source the bonus is 0.
            EffectSolver.ProcessAttackingPlayer(hero, -amount + source.GetMasteryBonus());
        }
        else
        {
            hero.CountHealedHeroForQuests();
            var life = hero.life;
            // Healing stops at the maximum: 6 points for a hero who lacks 4 add a modifier of 4. A
            // delayed change skips this limit, because the Life that will be missing by then is
            // unknown.
            AddLifeModifier(hero.stats, life, Math.Min(amount, life.AmountBelowMaximum), ability);
        }
    }

    void ChangeCardLife(GameState state, RuntimeCard target, int amount, RuntimeAbility ability, RuntimeCard? source)
    {
        // A delayed loss is a modifier too, so it gets no Mastery bonus and shows no shot.
        if (IsDelayed(ability) || amount >= 0)
        {
            AddLifeModifier(target.stats, target.life, amount, ability);
            return;
        }
        if (!state.isMasterGameState && source != null) ShowHit(source, target);
        EffectSolver.ProcessCardDamaged(target, -amount + source.GetMasteryBonus(), source);
    }

    void AddLifeModifier(OrderedMap<int, Stat> stats, Stat life, int amount, RuntimeAbility ability)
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
        source.ShowShotAt(target);
        if (source.definition.visuals.hit is not "" and var hitEffect) target.ShowEffect(hitEffect);
    }
}
