namespace Korvu.Game.Screens.Status;

/// <summary>The messages that interrupt a player.</summary>
public enum AppInterruptionPopupType
{
    OpponentForfeited = 0,
    RateTheGame = 1,
    NoOpponent = 2,
    NoInternet = 3,

    /// <summary>The player's last match ended while the player was away, and counts as a defeat.</summary>
    DisconnectedDuringGame = 4,

    MaintenanceWarning = 5,

    /// <summary>The opponent's connection was lost for too long.</summary>
    OpponentConnectionLost = 6,

    /// <summary>The player's own connection was lost for too long. The result of the match is not known yet.</summary>
    ConnectionLost = 7,

    /// <summary>The player's connection was lost for too long, and the match does not count.</summary>
    MatchVoid = 8,

    /// <summary>A friend has taken back a challenge.</summary>
    ChallengeWithdrawn = 9,

    /// <summary>The player's connection was lost for too long, and the match counts as a defeat.</summary>
    ConnectionLostDefeat = 10,
}
