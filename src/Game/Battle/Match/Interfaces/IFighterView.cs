namespace Korvu.Gameplay;

/// <summary>A fighter on the board, a hero or a power button, as the course of the turns needs it.</summary>
public interface IFighterView : IBoardCreature
{
    void OnStartTurn();
    void OnEndTurn();

    /// <summary>Whether it may still attack in this turn.</summary>
    bool CardPlayable(bool checkEndTurnAction);

    void IncreaseAttackTakenCount();
}
