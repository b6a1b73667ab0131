namespace Korvu;

/// <summary>Destroys cards. Their lost Life heals the hero of the ability's owner.</summary>
public class DestroyLifeSteal : Effect
{
    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card == null) return;
        foreach (var target in targetCard)
        {
            var life = target.life;
            var lostLife = life.effectiveValue;
            life.baseValue -= lostLife;
            var heroLife = card.ownerPlayer!.life;
            heroLife.baseValue += Math.Min(lostLife, heroLife.AmountToMaximum);
            card.ownerPlayer.CountHealingForQuests();
        }
    }
}
