namespace Quorvell.Attributes;

/// <summary>
/// Marks an enumeration with optional features of a module. Currently unused: there is only one build, with all
/// features.
/// </summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class FeatureDefineOptionsAttribute(string _tooltip, string _name) : Attribute
{
    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}

/// <summary>
/// The build symbol that enables a feature. Currently unused: there is only one build, with all features.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FeatureSymbolDefinitionAttribute(string _defineSymbol, string _tooltip, string _name) : Attribute
{
    public string DefineSymbol { get; } = _defineSymbol;

    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}
