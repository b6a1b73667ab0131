namespace Korvu.Gameplay;

/// <summary>The view of a fighter, a hero or a power button.</summary>
public interface IFighterView : IBoardCreature
{
    void OnStartTurn();
    void OnEndTurn();

    /// <summary>Whether the fighter can still attack in this turn.</summary>
    bool CardPlayable(bool checkEndTurnAction);

    void IncreaseAttackTakenCount();
}
