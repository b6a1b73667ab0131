namespace Korvu.Game.Backend;

public readonly struct KorvuCreationInterruptedEvent;
