namespace Korvu.Game.Backend;

/// <summary>
/// The creation of a creature was interrupted. When the main menu opens next, it must ask the server for unfinished
/// creatures.
/// </summary>
public readonly struct MenuMustReloadEvent;
