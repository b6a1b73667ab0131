namespace Varnkit;

/// <summary>The initial value and the limits of a stat, such as Life.</summary>
public abstract class DefinitionStat
{
    public int currentId;
    public string name = "";
    public int baseValue;

    /// <summary>Always equal to <see cref="baseValue"/>.</summary>
    public int originalValue;
    public int minValue;
    public int maxValue;

    /// <summary>Whether the stat is set to 0 when a modifier makes it negative.</summary>
    public bool baseZero;
}
