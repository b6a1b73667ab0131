namespace Korvu;

/// <summary>Destroys cards. Their remaining Life heals the player who destroyed them.</summary>
public class DestroyLifeSteal : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        foreach (var target in targetCard)
        {
            var targetLife = target.life;
            var lostLife = targetLife.effectiveValue;
            targetLife.baseValue -= lostLife;
            var ownerLife = card.ownerPlayer!.life;
            ownerLife.baseValue += Math.Min(lostLife, ownerLife.AmountBelowMaximum);
            card.ownerPlayer.CountHealedHeroForQuests();
        }
    }
}
