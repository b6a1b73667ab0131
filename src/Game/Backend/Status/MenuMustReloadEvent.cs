namespace Korvu.Game.Backend;

/// <summary>The main menu must repeat its initial steps, because something was interrupted.</summary>
public readonly struct MenuMustReloadEvent;
