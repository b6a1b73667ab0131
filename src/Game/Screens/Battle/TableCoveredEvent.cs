namespace Korvu.Game.Screens.Battle;

/// <summary>The player looks at the menu of a match or at a large card, or has done so. Whatever lies over the table makes way for it.</summary>
public readonly record struct TableCoveredEvent(bool isCovered);
