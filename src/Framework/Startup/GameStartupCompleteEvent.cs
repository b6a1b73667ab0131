namespace Quorvell.GameFramework;

/// <summary>Every service has started; the game may leave its splash screen.</summary>
public readonly struct GameStartupCompleteEvent;
