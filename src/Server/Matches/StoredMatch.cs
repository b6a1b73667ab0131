namespace Korvu.Server.Matches;

/// <summary>One player's record of a match. Times are in Unix milliseconds.</summary>
public sealed class StoredMatch
{
    // A win is early if the opponent gave up soon after the start.
    const int MaxEarlyWinsPerDay = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }
    public long Started { get; init; }
    public long? Ended { get; init; }

    /// <summary>Null until the server knows the result.</summary>
    public MatchVerdict? Verdict { get; init; }

    /// <summary>
    /// 1 for the player's first early win within 24 hours, 2 for the second, and so on. 0 if this match is not an early
    /// win.
    /// </summary>
    public int EarlyWinNumber { get; init; }

    public bool ChangesRank => Mode == GameModeType.Ranked
        && (Verdict == MatchVerdict.Lost || Verdict == MatchVerdict.Won && EarlyWinNumber <= MaxEarlyWinsPerDay);
}
