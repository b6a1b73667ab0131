namespace Korvu.Gameplay;

// Shows the opponent's attacks.
public sealed partial class GameplayUIManager
{
    const float PauseAfterAttackSeconds = 0.35f;

    object? IBattleScreen.ShowAttackTarget(IBoardCreature attacker, IBoardCreature target)
    {
        CardAnimation.LetOpponentCardDisappear();
        if (attacker is not BoardCreature attackerView || target is not BoardCreature targetView
            || !attackerView.IsAlive() || !targetView.IsAlive())
            return null;
        var arrow = StartRoutine(OpponentAttackArrow.Show(attackerView, targetView));
        return attackerView is PlayerAvatar ? null : arrow;
    }

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return CardAnimation.Attacking(attacker as BoardCreature, target as BoardCreature, HandleHit,
                _onCompleteCallback: null);
            OpponentAttackArrow.HideTargetHighlight(target as BoardCreature);
            yield return Wait.Seconds(PauseAfterAttackSeconds);
            yield return Wait.Until(() => dyingFighters.Count == 0);
        }

        void HandleHit()
        {
            OpponentAttackArrow.HideTargetHighlight(target as BoardCreature);
            onHit();
        }
    }
}
