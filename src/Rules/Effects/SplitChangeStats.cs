/*
 * Hands out the points of an ability one at a time, with a new random pick for each, so one target
 * can get several. Gains become permanent modifiers of 1, while each lost point of Life is a
 * separate hit of 1 damage through EffectSolver. The picks come from the match's EffectSolver.
 */
namespace Korvu;

/// <summary>Changes stats by several points, each of which goes to a random target.</summary>
public class SplitChangeStats : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        for (var pointsLeft = abilityData.Get(AbilityKeywords.Attack, fallback: 0); pointsLeft > 0; pointsLeft--)
            ChangeStat(PickRandom(state, targetPlayer).stats[(int)PlayerStatsEnum.Attack], 1);

        var life = abilityData.Get(AbilityKeywords.Life, fallback: 0);
        for (var pointsLeft = Math.Abs(life); pointsLeft > 0; pointsLeft--)
        {
            var hero = PickRandom(state, targetPlayer);
            // A point that falls on a hero with full Life is lost, not passed on to another hero.
            if (life < 0) EffectSolver.ProcessAttackingPlayer(hero, amount: 1);
            else if (hero.life is { AmountBelowMaximum: > 0 } heroLife) ChangeStat(heroLife, 1);
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var attack = abilityData.Get(AbilityKeywords.Attack, fallback: 0);
        for (var pointsLeft = Math.Abs(attack); pointsLeft > 0; pointsLeft--)
            ChangeStat(PickRandom(state, targetCard).attack, Math.Sign(attack));

        var life = abilityData.Get(AbilityKeywords.Life, fallback: 0);
        // Mastery adds one more hit, not more damage per hit: a Life of -3 with the bonus gives 4
        // picks of 1 damage each.
        var masteryBonus = life < 0 ? card.GetMasteryBonus() : 0;
        for (var pointsLeft = Math.Abs(life) + masteryBonus; pointsLeft > 0 && targetCard.Count > 0; pointsLeft--)
        {
            var target = PickRandom(state, targetCard);
            if (life < 0)
            {
                if (!state.isMasterGameState) card?.ShowShotAt(target);
                EffectSolver.ProcessCardDamaged(target, damageTaken: 1, card);
            }
            else
            {
                ChangeStat(target.life, 1);
            }
            // A defeated card leaves the caller's list, so the remaining points go to the others.
            // The loop ends when no card is left, because PickRandom needs at least one.
            if (target.life.effectiveValue <= 0) targetCard.Remove(target);
        }
    }

    static T PickRandom<T>(GameState state, List<T> targets) =>
        targets[state.effectSolver!.GetRandomNumber(targets.Count, nonRandom: false)];

    static void ChangeStat(Stat stat, int amount) =>
        stat.AddModifier(
            new StatModifier(amount, StatModifier.PERMANENT, delay: 0, fromAura: false), invokeUpdate: true);
}
