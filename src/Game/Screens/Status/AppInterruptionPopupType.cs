namespace Korvu.Game.Screens.Status;

/// <summary>What the player must hear before he goes on.</summary>
public enum AppInterruptionPopupType
{
    OpponentForfeited = 0,
    RateTheGame = 1,
    NoOpponent = 2,
    NoInternet = 3,
    DisconnectedDuringGame = 4,
    MaintenanceWarning = 5,
}
