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

    /// <summary>The opponent's line was broken for too long.</summary>
    OpponentLost = 6,

    /// <summary>The player's own line was, and what became of the match is not known yet.</summary>
    LineLost = 7,

    /// <summary>The match does not count, since the server was away.</summary>
    MatchVoid = 8,

    /// <summary>The friend who had challenged the player is not there any more.</summary>
    ChallengeWithdrawn = 9,
}
