namespace Korvu.Game.Screens.Battle;

/// <summary>The menu of a match opens or closes. Whatever lies over the table makes way for it.</summary>
public readonly record struct PauseMenuEvent(bool isOpen);
