namespace Korvu.Game.Screens.Battle;

/// <summary>Fired when a menu or an enlarged card starts or stops covering the table of a match.</summary>
public readonly record struct BattleTableCoveredEvent(bool isCovered);
