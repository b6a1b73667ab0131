namespace Korvu;

/// <summary>Distributes a change of stats point by point. Each point goes to a random target.</summary>
public class SplitChangeStats : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        for (var points = abilityData.Get(AbilityKeywords.Attack, 0); points > 0; points--)
            ChangeStat(PickRandom(state, targetPlayer).stats[(int)PlayerStatsEnum.Attack], 1);

        var life = abilityData.Get(AbilityKeywords.Life, 0);
        for (var points = Math.Abs(life); points > 0; points--)
        {
            var hero = PickRandom(state, targetPlayer);
            if (life < 0) EffectSolver.ProcessAttackingPlayer(hero, 1);
            else if (hero.life is { AmountToMaximum: > 0 } heroLife) ChangeStat(heroLife, 1);
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var attack = abilityData.Get(AbilityKeywords.Attack, 0);
        for (var points = Math.Abs(attack); points > 0; points--)
            ChangeStat(PickRandom(state, targetCard).attack, Math.Sign(attack));

        var life = abilityData.Get(AbilityKeywords.Life, 0);
        var masteryBonus = life < 0 ? card.GetMasteryBonus() : 0;
        for (var points = Math.Abs(life) + masteryBonus; points > 0 && targetCard.Count > 0; points--)
        {
            var target = PickRandom(state, targetCard);
            if (life < 0)
            {
                if (!state.isMasterGameState) card?.ShootAt(target);
                EffectSolver.ProcessCardDamaged(target, 1, card);
            }
            else
            {
                ChangeStat(target.life, 1);
            }
            // Dead cards get no further points.
            if (target.life.effectiveValue <= 0) targetCard.Remove(target);
        }
    }

    static T PickRandom<T>(GameState state, List<T> targets) =>
        targets[state.effectSolver!.GetRandomNumber(targets.Count, false)];

    static void ChangeStat(Stat stat, int amount) =>
        stat.AddModifier(
            new StatModifier(amount, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
}
