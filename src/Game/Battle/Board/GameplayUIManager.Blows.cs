namespace Korvu.Gameplay;

// The opponent's blows, which the player has to follow: who strikes whom, what that did, and who leaves.
public sealed partial class GameplayUIManager
{
    /// <summary>Seconds in which the numbers of a blow can be read before the next one.</summary>
    const float ResultTime = 0.35f;

    object? IBattleScreen.Aim(IBoardCreature attacker, IBoardCreature target)
    {
        CardAnimation.CloseOpenCard();
        if (attacker is not BoardCreature from || target is not BoardCreature to || !from.IsAlive() || !to.IsAlive())
            return null;
        var sign = StartRoutine(AimingSign.Show(from, to));
        // A hero takes his time to strike anyway.
        return from is PlayerAvatar ? null : sign;
    }

    object? IBattleScreen.Attacking(IBoardCreature attacker, IBoardCreature target, Action onHit)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return CardAnimation.Attacking(attacker as BoardCreature, target as BoardCreature, Hit, null);
            AimingSign.Forget(target as BoardCreature);
            yield return Wait.Seconds(ResultTime);
            yield return Wait.For(() => dying.Count == 0);
        }

        void Hit()
        {
            AimingSign.Forget(target as BoardCreature);
            onHit();
        }
    }
}
