namespace Korvu.Game.Screens.Battle;

/// <summary>
/// Fired when the menu of a match or an enlarged card opens or closes. Objects that lie over the table are hidden while
/// it is open.
/// </summary>
public readonly record struct TableCoveredEvent(bool isCovered);
