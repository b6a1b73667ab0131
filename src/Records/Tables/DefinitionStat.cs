namespace Varnkit;

/// <summary>
/// The definition of a stat: its initial value and its limits. During a match, the base value changes, but not
/// the original one.
/// </summary>
public abstract class DefinitionStat
{
    public int currentId;
    public string name = "";
    public int baseValue;
    public int originalValue;
    public int minValue;
    public int maxValue;

    /// <summary>Whether the stat is set to 0 when a modifier makes it negative.</summary>
    public bool baseZero;
}
