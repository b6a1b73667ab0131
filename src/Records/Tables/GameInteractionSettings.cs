namespace Korvu.Records.Tables;

/// <summary>The settings of a match.</summary>
public class GameInteractionSettings
{
    public int MaxNumCardsInDeck { get; init; } = 40;

    public int NumStartingHandCardOptions { get; init; } = 5;

    /// <summary>The player who does not start gets one more, and the mana coin.</summary>
    public int NumStartingHandCards { get; init; } = 3;

    /// <summary>In seconds.</summary>
    public float TimeToChooseStartingHand { get; init; } = 30;

    public int ManaCoinCardID { get; init; }

    /// <summary>In seconds.</summary>
    public int TimeToTakeTurn { get; init; } = 75;

    /// <summary>
    /// After a turn without any action, the player's next turn lasts only this many seconds. In a normal turn, a
    /// warning appears when this many seconds remain.
    /// </summary>
    public int ShortendedTurnTime { get; init; } = 7;

    public float HandCardScaleUpSize { get; init; } = 1.85f;
    public float HandCardScaleUpMovement { get; init; } = 2;
    public float HandCardScaleUpTime { get; init; } = 0.4f;
    public float HandCardScaleDownTime { get; init; } = 0.25f;
    public float HandCardSelectionTime { get; init; } = 0.25f;
    public float HandCardSpacing { get; init; } = -0.18f;
    public float StartDragLerpTime { get; init; } = 0.1f;
    public float DragVerticalSpeedThreshold { get; init; } = 3;
    public float BoardCreaturePreviewScaleUpSize { get; init; } = 1.4f;
}
