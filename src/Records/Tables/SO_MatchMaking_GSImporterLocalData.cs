namespace Korvu.Records.Tables;

/// <summary>How the search for an opponent expands until somebody is found.</summary>
public class SO_MatchMaking_GSImporterLocalData
{
    /// <summary>This row applies if fewer players than ccu are in the menus. -1 stands for any number.</summary>
    public int ccu;

    // How much each expansion adds to the allowed difference in rank (belt) and level. -1 allows any difference.
    public int unrankedBelt;
    public int unrankedLevel;
    public int rankedBelt;
    public int rankedLevel;

    /// <summary>The seconds before each expansion.</summary>
    public int timeToExpand;

    /// <summary>The seconds before a computer opponent is offered.</summary>
    public int timeToAI;
}
