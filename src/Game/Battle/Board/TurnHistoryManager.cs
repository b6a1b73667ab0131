namespace Korvu.Gameplay;

/// <summary>What has happened in each turn.</summary>
public sealed partial class TurnHistoryManager : Component
{
    public enum ActionType { PlayHandCard = 0, AttackKorvu = 1, AttackBoardCreature = 2, MoveToGraveyard = 3 }
}
