namespace Quorvell.UIPanels;

/// <summary>Marks a class that lists panels.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PanelIdsAttribute : Attribute;
