namespace Varnkit;

/// <summary>The definition of a stat: its initial value and its limits.</summary>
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
