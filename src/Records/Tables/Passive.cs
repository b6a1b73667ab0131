using Korvu.Records;

namespace Varnkit;

/// <summary>A keyword of cards, such as Guardian.</summary>
public class Passive
{
    public int currentId;
    public GameEnums.CardPassivesEnum cardPassiveType;
    public string name = "";
    public string description = "";
    public string Loc_Name = "";
    public string Loc_Description = "";
}
