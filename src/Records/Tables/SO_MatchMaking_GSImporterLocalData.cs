namespace Korvu.Records.Tables;

/// <summary>
/// How a search for an opponent widens while fewer than <see cref="ccu"/> players are online; -1 stands for any number.
/// </summary>
public class SO_MatchMaking_GSImporterLocalData
{
    public int ccu;
    public int unrankedBelt;
    public int unrankedLevel;
    public int rankedBelt;
    public int rankedLevel;

    /// <summary>Seconds before each widening.</summary>
    public int timeToExpand;

    /// <summary>Seconds before a computer opponent is offered.</summary>
    public int timeToAI;
}
