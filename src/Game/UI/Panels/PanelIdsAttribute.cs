namespace Quorvell.UIPanels;

/// <summary>Currently, no code reads this attribute.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PanelIdsAttribute : Attribute;
