namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Fired during a match when the menu or an enlarged card opens and covers the table, and when it closes.
/// </summary>
public readonly record struct TableCoveredEvent(bool isCovered);
