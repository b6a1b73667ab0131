/*
 * Raises the Attack and Durability of the weapon that each target hero holds. A hero without a
 * weapon gets a new one instead: SummonCreature creates it from the ability's CardID, with Bare
 * Paws as the default.
 */
namespace Korvu;

public class EquiptOrBuffWeapon : Effect
{
    /// <summary>The weapon that a hero without a weapon gets when an effect raises the hero's attack.</summary>
    public const int BarePawsCardId = 548;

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
                // This writes to the ability itself, so the id stays there for the next heroes in
                // the loop and is added only once.
                if (!abilityData.HasKeyword(AbilityKeywords.CardID))
                    abilityData.Add(AbilityKeywords.CardID, BarePawsCardId);
                new SummonCreature().ResolvePlayerTarget(state, [hero], abilityData, card);
                continue;
            }
            if (attack != null)
                weapon.attack.AddModifier(
                    new StatModifier(attack.Value, duration, delay: 0, fromAura: false), invokeUpdate: true);
            // Durability is permanent even if the ability has a Duration, which limits only the
            // Attack modifier.
            if (durability != null)
                weapon.life.AddModifier(
                    new StatModifier(durability.Value, StatModifier.PERMANENT, delay: 0, fromAura: false),
                    invokeUpdate: true);
        }
    }
}
