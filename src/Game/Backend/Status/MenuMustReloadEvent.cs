namespace Korvu.Game.Backend;

/// <summary>The creation of a creature was interrupted. The main menu continues it later.</summary>
public readonly struct MenuMustReloadEvent;
