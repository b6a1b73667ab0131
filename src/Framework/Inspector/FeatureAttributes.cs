namespace Quorvell.Attributes;

/// <summary>
/// Marks an enumeration that lists the features with which a module can be built.
/// Idle: there is one build with all features.
/// </summary>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class FeatureDefineOptionsAttribute(string _tooltip, string _name) : Attribute
{
    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}

/// <summary>Names the build symbol that switches a feature on. Idle: there is one build with all features.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FeatureSymbolDefinitionAttribute(string _defineSymbol, string _tooltip, string _name) : Attribute
{
    public string DefineSymbol { get; } = _defineSymbol;

    public string Tooltip { get; } = _tooltip;

    public string Name { get; } = _name;
}
