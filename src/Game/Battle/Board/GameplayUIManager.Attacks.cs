namespace Korvu.Gameplay;

// Shows the opponent's attacks so that the player can follow them: the attacker, the target and the result.
public sealed partial class GameplayUIManager
{
    /// <summary>How long the result of an attack is visible before the next attack, in seconds.</summary>
    const float ResultTime = 0.35f;

    object? IBattleScreen.ShowAttackTarget(IBoardCreature attacker, IBoardCreature target)
    {
        CardAnimation.RemoveReadableCard();
        if (attacker is not BoardCreature attackerView || target is not BoardCreature targetView
            || !attackerView.IsAlive() || !targetView.IsAlive())
            return null;
        var arrow = StartRoutine(OpponentAttackArrow.Show(attackerView, targetView));
        // A hero attacks slowly, so its attack begins while the arrow is still visible.
        return attackerView is PlayerAvatar ? null : arrow;
    }

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return CardAnimation.Attacking(attacker as BoardCreature, target as BoardCreature, Hit, null);
            OpponentAttackArrow.HideTargetLight(target as BoardCreature);
            yield return Wait.Seconds(ResultTime);
            yield return Wait.Until(() => dyingFighters.Count == 0);
        }

        void Hit()
        {
            OpponentAttackArrow.HideTargetLight(target as BoardCreature);
            onHit();
        }
    }
}
