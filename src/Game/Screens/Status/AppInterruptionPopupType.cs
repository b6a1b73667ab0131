namespace Korvu.Game.Screens.Status;

public enum AppInterruptionPopupType
{
    OpponentForfeited = 0,
    RateTheGame = 1,
    NoOpponent = 2,
    NoInternet = 3,

    /// <summary>The last match was lost while the player was away.</summary>
    DisconnectedDuringGame = 4,

    MaintenanceWarning = 5,
    OpponentConnectionLost = 6,
    ConnectionLostResultUnknown = 7,
    ConnectionLostMatchVoid = 8,
    ChallengeWithdrawn = 9,
    ConnectionLostDefeat = 10,
}
