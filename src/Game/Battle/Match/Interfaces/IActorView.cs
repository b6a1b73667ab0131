namespace Korvu.Gameplay;

/// <summary>The view of a fighter, a hero or a power button.</summary>
public interface IActorView : IBoardCreature
{
    void OnStartTurn();
    void OnEndTurn();

    /// <summary>Whether the fighter or hero can attack now, or the power can be used.</summary>
    /// <param name="checkEndTurnAction">Whether to return false if the turn is about to end.</param>
    bool CardPlayable(bool checkEndTurnAction);

    void IncreaseAttackTakenCount();
}
