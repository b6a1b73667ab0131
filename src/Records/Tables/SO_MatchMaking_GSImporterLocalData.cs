namespace Korvu.Records.Tables;

/// <summary>
/// How the search for an opponent is extended if fewer than <see cref="ccu"/> players are online. -1 means any number.
/// </summary>
public class SO_MatchMaking_GSImporterLocalData
{
    public int ccu;
    public int unrankedBelt;
    public int unrankedLevel;
    public int rankedBelt;
    public int rankedLevel;

    /// <summary>The seconds before each extension.</summary>
    public int timeToExpand;

    /// <summary>The seconds before a computer opponent is offered.</summary>
    public int timeToAI;
}
