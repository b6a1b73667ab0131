namespace Varnkit;

/// <summary>
/// The definition of a stat, such as Life: its initial value and its limits. In a definition, the base value and the
/// original value are equal.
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
