namespace Korvu.Game.Backend;

/// <summary>Something was broken off that the main menu takes up again, as it does when it first opens.</summary>
public readonly struct MenuMustReloadEvent;
