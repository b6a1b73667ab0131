namespace Korvu.Server.Matches;

/// <summary>One player's record of a match. Times are in Unix milliseconds.</summary>
public sealed class StoredMatch
{
    // A win is early if the opponent gave up soon after the start. Further early wins do not change the rank.
    const int MaxEarlyWinsPerDay = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }
    public long Started { get; init; }
    public long? Ended { get; init; }

    public MatchVerdict? Verdict { get; init; }

    /// <summary>
    /// Counts the player's early wins within 24 hours, starting at 1. 0 if this match is not an early win.
    /// </summary>
    public int EarlyWinNumber { get; init; }

    public bool ChangesRank => Mode == GameModeType.Ranked
        && (Verdict == MatchVerdict.Lost || Verdict == MatchVerdict.Won && EarlyWinNumber <= MaxEarlyWinsPerDay);
}
