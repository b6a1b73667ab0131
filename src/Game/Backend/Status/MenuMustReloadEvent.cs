namespace Korvu.Game.Backend;

public readonly struct MenuMustReloadEvent;
