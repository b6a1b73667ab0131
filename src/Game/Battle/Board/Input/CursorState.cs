namespace Korvu.Gameplay;

/// <summary>
/// What the player is doing with a card in the hand. Attacks and powers do not change it. The states BoardPreview and
/// TargetingGeneric are never entered.
/// </summary>
public enum CursorState
{
    Idle = 0,
    DraggingCard = 1,
    HandPreview = 2,
    BoardPreview = 3,
    TargetingSpellHand = 4,
    TargetingFighterHand = 5,
    TargetingGeneric = 6,
}
