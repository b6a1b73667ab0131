namespace Korvu.Server.Matches;

/// <summary>One player's part in a match between players. Times are Unix milliseconds.</summary>
public sealed class MatchPart
{
    /// <summary>How many wins a day raise the rank although the opponent gave up early.</summary>
    const int GiftsThatCount = 3;

    public string Room { get; init; } = "";
    public GameModeType Mode { get; init; }

    /// <summary>Tells the player's matches apart, since nobody is in two at once.</summary>
    public long Started { get; init; }

    public long? Ended { get; init; }

    /// <summary>Null while the match goes on, or while the server waits for both players to say how it ended.</summary>
    public MatchVerdict? Verdict { get; init; }

    /// <summary>The number of the match among those of a day that somebody gave up early; 0 if it was played.</summary>
    public int Gift { get; init; }

    public bool MovesRank => Mode == GameModeType.Ranked && (Verdict == MatchVerdict.Lost || Gift <= GiftsThatCount);
}
