namespace Quorvell.Attributes;

/// <summary>Marks an enumeration that lists optional features of a class. Has no effect.</summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class FeatureDefineOptionsAttribute(string _tooltip, string _name) : Attribute
{
    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}

/// <summary>Names the compiler symbol of a feature. Has no effect.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FeatureSymbolDefinitionAttribute(string _defineSymbol, string _tooltip, string _name) : Attribute
{
    public string DefineSymbol { get; } = _defineSymbol;

    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}
