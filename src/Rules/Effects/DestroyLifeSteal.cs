namespace Korvu;

/// <summary>Destroys cards. The Life that they had heals the hero of the ability's owner.</summary>
public class DestroyLifeSteal : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        foreach (var target in targetCard)
        {
            var life = target.life;
            var taken = life.effectiveValue;
            life.baseValue -= taken;
            var own = card.ownerPlayer!.life;
            own.baseValue += Math.Min(taken, own.AmountToMaximum);
            card.ownerPlayer.CountHealing();
        }
    }
}
