namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Fired when the menu of a match or an enlarged card opens or closes. Objects above the table are hidden while the
/// table is covered.
/// </summary>
public readonly record struct TableCoveredEvent(bool isCovered);
