namespace Korvu.Server.Matches;

/// <summary>A match between two players, as it is stored for one of them. Times are in Unix milliseconds.</summary>
public sealed class StoredMatch
{
    /// <summary>
    /// A win is early if the opponent gave up soon after the start. Only this many early wins a day raise the rank.
    /// </summary>
    const int MaxEarlyWinsPerDay = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }

    /// <summary>
    /// When the match began. This identifies the match, because a player cannot be in two matches at once.
    /// </summary>
    public long Started { get; init; }

    public long? Ended { get; init; }

    /// <summary>The result of the match, or null until the server knows it.</summary>
    public MatchVerdict? Verdict { get; init; }

    /// <summary>
    /// The number of an early win among all early wins of the last 24 hours, from 1. All other wins have 0.
    /// </summary>
    public int EarlyWinNumber { get; init; }

    public bool ChangesRank => Mode == GameModeType.Ranked
        && (Verdict == MatchVerdict.Lost || Verdict == MatchVerdict.Won && EarlyWinNumber <= MaxEarlyWinsPerDay);
}
