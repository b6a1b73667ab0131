namespace Quorvell.UIPanels;

/// <summary>Marks a class that lists the ids of panels.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PanelIdsAttribute : Attribute;
