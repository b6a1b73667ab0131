namespace Varnkit;

/// <summary>Currently unused.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
