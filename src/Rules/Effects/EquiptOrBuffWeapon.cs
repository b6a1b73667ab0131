namespace Korvu;

/// <summary>Strengthens a hero's weapon. A hero without a weapon gets one.</summary>
public class EquiptOrBuffWeapon : Effect
{
    /// <summary>The id of the weapon that an unarmed hero gets, unless the ability names another one.</summary>
    public const int DefaultWeapon = 548;

    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var duration = abilityData.Get(AbilityKeywords.Duration, StatModifier.PERMANENT);
        var attack = abilityData.Get(AbilityKeywords.Attack);
        var durability = abilityData.Get(AbilityKeywords.Durability);
        state.environment.LogInfo("Equiping a weapon");

        foreach (var hero in targetPlayer)
        {
            if (hero.weapon is not { } weapon)
            {
                if (!abilityData.HasKeyword(AbilityKeywords.CardID))
                    abilityData.Add(AbilityKeywords.CardID, DefaultWeapon);
                new SummonCreature().ResolvePlayerTarget(state, [hero], abilityData, card);
                continue;
            }
            if (attack != null)
                weapon.attack.AddModifier(new StatModifier(attack.Value, duration, 0, false), invokeUpdate: true);
            if (durability != null)
                weapon.life.AddModifier(
                    new StatModifier(durability.Value, StatModifier.PERMANENT, 0, false), invokeUpdate: true);
        }
    }
}
