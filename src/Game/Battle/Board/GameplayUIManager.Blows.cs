namespace Korvu.Gameplay;

// Shows the opponent's attacks so that the player can follow them: the attacker, the target and the result.
public sealed partial class GameplayUIManager
{
    /// <summary>How long the result of a blow is visible before the next one, in seconds.</summary>
    const float ResultTime = 0.35f;

    object? IBattleScreen.ShowAim(IBoardCreature attacker, IBoardCreature target)
    {
        CardAnimation.RemoveReadableCard();
        if (attacker is not BoardCreature from || target is not BoardCreature to || !from.IsAlive() || !to.IsAlive())
            return null;
        var sign = StartRoutine(AimingSign.Show(from, to));
        // A hero's attack is slow enough without an additional delay.
        return from is PlayerAvatar ? null : sign;
    }

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return CardAnimation.Attacking(attacker as BoardCreature, target as BoardCreature, Hit, null);
            AimingSign.ClearTarget(target as BoardCreature);
            yield return Wait.Seconds(ResultTime);
            yield return Wait.For(() => dying.Count == 0);
        }

        void Hit()
        {
            AimingSign.ClearTarget(target as BoardCreature);
            onHit();
        }
    }
}
