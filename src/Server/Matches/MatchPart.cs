namespace Korvu.Server.Matches;

/// <summary>One player's part in a match between players. Times are Unix milliseconds.</summary>
public sealed class MatchPart
{
    public GameModeType Mode { get; init; }

    /// <summary>Tells the player's matches apart, since nobody is in two at once.</summary>
    public long Started { get; init; }

    public long? Ended { get; init; }

    /// <summary>Nothing while the match goes on.</summary>
    public MatchVerdict? Verdict { get; init; }

    /// <summary>The referee's word that he has won is all there is; the loser may contradict.</summary>
    public bool InDoubt { get; init; }

    public bool IsSettled => Verdict != null && !InDoubt;
}
