namespace Korvu;

/// <summary>Destroys cards, either immediately or after some turns.</summary>
public class DestroyImmediate : Effect
{
    const int DeadlyLifeChange = -99;

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var target in targetCard)
        {
            var life = target.life;
            if (abilityData.Get(AbilityKeywords.Delay) is { } delay)
            {
                life.AddModifier(
                    new StatModifier(DeadlyLifeChange, StatModifier.PERMANENT, delay, fromAura: false),
                    invokeUpdate: true);
                // Nothing is wrong, although this is logged as an error.
                state.environment.LogError(
                    $"Added Mod: ID={target.instanceId}, Delay={delay}, Value={DeadlyLifeChange}");
            }
            else
            {
                life.baseValue -= life.effectiveValue;
            }
        }
    }
}
