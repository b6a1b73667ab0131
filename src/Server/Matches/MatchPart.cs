namespace Korvu.Server.Matches;

/// <summary>One player's part in a match between players. Times are in Unix milliseconds.</summary>
public sealed class MatchPart
{
    /// <summary>How many wins a day raise the rank although the opponent gave up early.</summary>
    const int GiftsThatCount = 3;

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
    /// 0 if the match was played properly. If the opponent gave up early, the number of this win among such wins of the
    /// last day.
    /// </summary>
    public int Gift { get; init; }

    public bool MovesRank => Mode == GameModeType.Ranked && (Verdict == MatchVerdict.Lost || Gift <= GiftsThatCount);
}
