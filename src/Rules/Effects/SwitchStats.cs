/*
 * Reads the base values and modifiers of both stats before it writes either, then crosses them
 * over without updates and notifies at the end. For example, a card with base 2/5 and a +1 Attack
 * modifier gets base 5/2 with the +1 on Life, so it counts as 5/3.
 */
namespace Korvu;

/// <summary>Exchanges the Attack and Life of cards, together with their modifiers.</summary>
public class SwitchStats : Effect
{
    const float NumberAnimationSeconds = 0.5f;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCard)
        {
            target.attackStatLerpTime = target.lifeStatLerpTime = NumberAnimationSeconds;
            Switch(target.attack, target.life);
        }
    }

    static void Switch(Stat attack, Stat life)
    {
        var (oldBaseAttack, oldBaseLife) = (attack.baseValue, life.baseValue);
        var (attackModifiers, lifeModifiers) = (TakeModifiersSortedById(attack), TakeModifiersSortedById(life));

        attack.SetBaseValueWithoutInvoke(oldBaseLife);
        life.SetBaseValueWithoutInvoke(oldBaseAttack);
        foreach (var modifier in lifeModifiers) attack.AddModifier(modifier, invokeUpdate: false);
        foreach (var modifier in attackModifiers) life.AddModifier(modifier, invokeUpdate: false);
        attack.originalValue = oldBaseLife;
        life.originalValue = oldBaseAttack;

        // Both stats must be complete before either notification, because a card whose Life is now
        // 0 can die during it, such as one that had 0 Attack.
        attack.NotifyValueChanged(oldBaseAttack, cause: null);
        life.NotifyValueChanged(oldBaseLife, cause: null);
    }

    /// <summary>
    /// Copies the modifiers before it clears the stat, which would otherwise leave nothing to
    /// return.
    /// </summary>
    static StatModifier[] TakeModifiersSortedById(Stat stat)
    {
        StatModifier[] modifiers = [.. stat.modifiers.Values];
        stat.ClearModifiers();
        return [.. modifiers.OrderBy(modifier => modifier.id)];
    }
}
