namespace Korvu.Server.Matches;

/// <summary>A match between players, as one of them has played it. Times are in Unix milliseconds.</summary>
public sealed class MatchPart
{
    /// <summary>After this number of early wins in a day, further ones do not raise the rank.</summary>
    const int MaxEarlyWinsPerDay = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }

    /// <summary>
    /// When the match began. This identifies the match, because a player cannot be in two matches at once.
    /// </summary>
    public long Started { get; init; }

    public long? Ended { get; init; }

    /// <summary>
    /// The result. Null while the match goes on, and while the server waits for both players' reports.
    /// </summary>
    public MatchVerdict? Verdict { get; init; }

    /// <summary>
    /// An early win is one against an opponent who gave up soon after the start. The early wins of a day are numbered
    /// from 1. This is 0 for all other matches.
    /// </summary>
    public int EarlyWinNumber { get; init; }

    public bool ChangesRank => Mode == GameModeType.Ranked
        && (Verdict == MatchVerdict.Lost || EarlyWinNumber <= MaxEarlyWinsPerDay);
}
