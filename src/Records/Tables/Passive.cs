using Korvu.Records;

namespace Varnkit;

/// <summary>A keyword.</summary>
public class Passive
{
    public int currentId;
    public GameEnums.CardPassivesEnum cardPassiveType;
    public string name = "";
    public string description = "";
    public string Loc_Name = "";
    public string Loc_Description = "";
}
