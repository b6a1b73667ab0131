namespace Korvu.Game.Screens.Status;

public enum AppInterruptionPopupType
{
    OpponentForfeited = 0,
    RateTheGame = 1,
    NoOpponent = 2,
    NoInternet = 3,

    /// <summary>Shown in the main menu if the last match ended without the player and counts as a defeat.</summary>
    DisconnectedDuringGame = 4,

    MaintenanceWarning = 5,
    OpponentConnectionLost = 6,
    ConnectionLostResultUnknown = 7,
    ConnectionLostMatchVoid = 8,
    ChallengeWithdrawn = 9,

    /// <summary>Follows <see cref="ConnectionLostResultUnknown"/> if the match counts as a defeat.</summary>
    ConnectionLostDefeat = 10,
}
