namespace Korvu.Server.Matches;

/// <summary>One player's part in a match between players. Times are Unix milliseconds.</summary>
public sealed class MatchPart
{
    /// <summary>Among the wins of a day that somebody gave up early, these move the rank of whoever got them.</summary>
    const int GiftsThatCount = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }

    /// <summary>Tells the player's matches apart, since nobody is in two at once.</summary>
    public long Started { get; init; }

    public long? Ended { get; init; }

    /// <summary>Nothing while the match goes on, or while the server has to know from both players how it ended.</summary>
    public MatchVerdict? Verdict { get; init; }

    public int Gift { get; init; }

    public bool MovesRank => Mode == GameModeType.Ranked && (Verdict == MatchVerdict.Lost || Gift <= GiftsThatCount);
}
