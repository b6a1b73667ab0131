namespace Korvu.Game.Backend;

/// <summary>The creation of a creature was interrupted. The main menu continues it when it opens again.</summary>
public readonly struct MenuMustReloadEvent;
