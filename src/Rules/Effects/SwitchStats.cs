namespace Korvu;

/// <summary>Exchanges the Attack and Life of cards, together with their modifiers.</summary>
public class SwitchStats : Effect
{
    /// <summary>How long the screen takes to show the new numbers, in seconds.</summary>
    const float LerpTime = 0.5f;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCard)
        {
            target.attackStatLerpTime = target.lifeStatLerpTime = LerpTime;
            Switch(target.attack, target.life);
        }
    }

    static void Switch(Stat attack, Stat life)
    {
        var (oldAttack, oldLife) = (attack.baseValue, life.baseValue);
        var (attackModifiers, lifeModifiers) = (TakeModifiers(attack), TakeModifiers(life));

        attack.SetBaseValueWithoutInvoke(oldLife);
        life.SetBaseValueWithoutInvoke(oldAttack);
        foreach (var modifier in lifeModifiers) attack.AddModifier(modifier, invokeUpdate: false);
        foreach (var modifier in attackModifiers) life.AddModifier(modifier, invokeUpdate: false);
        attack.originalValue = oldLife;
        life.originalValue = oldAttack;

        attack.NotifyValueChanged(oldAttack, null);
        life.NotifyValueChanged(oldLife, null);
    }

    static StatModifier[] TakeModifiers(Stat stat)
    {
        StatModifier[] modifiers = [.. stat.modifiers.Values];
        stat.ClearModifiers();
        return [.. modifiers.OrderBy(modifier => modifier.id)];
    }
}
