namespace Korvu.Records.Tables;

/// <summary>The settings of a match: numbers of cards, time limits, and how cards move in the hand.</summary>
public class GameInteractionSettings
{
    /// <summary>The number of cards in a full deck.</summary>
    public int MaxNumCardsInDeck { get; init; } = 40;

    /// <summary>The number of cards that are offered for the starting hand.</summary>
    public int NumStartingHandCardOptions { get; init; } = 5;

    /// <summary>The number of cards that the starting player keeps. The other player keeps one more.</summary>
    public int NumStartingHandCards { get; init; } = 3;

    /// <summary>In seconds.</summary>
    public float TimeToChooseStartingHand { get; init; } = 30;

    /// <summary>An extra card for the player who does not start.</summary>
    public int ManaCoinCardID { get; init; }

    /// <summary>In seconds.</summary>
    public int TimeToTakeTurn { get; init; } = 75;

    /// <summary>
    /// In seconds. A player who did nothing in his last turn only gets this time for the next one. In longer turns,
    /// players are warned when this time is left.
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
