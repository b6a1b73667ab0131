namespace Korvu.Records.Tables;

/// <summary>How long a match gives its players, and how many cards.</summary>
public class GameInteractionSettings
{
    /// <summary>Cards in a full deck.</summary>
    public int MaxNumCardsInDeck { get; init; } = 40;

    /// <summary>Cards offered for the starting hand.</summary>
    public int NumStartingHandCardOptions { get; init; } = 5;

    /// <summary>Cards that the starting player keeps; the other keeps one more.</summary>
    public int NumStartingHandCards { get; init; } = 3;

    /// <summary>In seconds.</summary>
    public float TimeToChooseStartingHand { get; init; } = 30;

    /// <summary>The card that the player gets who does not start.</summary>
    public int ManaCoinCardID { get; init; }

    /// <summary>In seconds.</summary>
    public int TimeToTakeTurn { get; init; } = 75;

    /// <summary>
    /// The turn of a player who did nothing in the one before, and the time left at which a turn is nearly over; in
    /// seconds.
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
