namespace Varnkit;

/// <summary>A stat as the tables define it: its start and its bounds.</summary>
public abstract class DefinitionStat
{
    public int currentId;
    public string name = "";
    public int baseValue;
    public int originalValue;
    public int minValue;
    public int maxValue;
    public bool baseZero;
}
