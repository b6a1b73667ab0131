namespace Varnkit;

/// <summary>Fires when the turn of the card's owner starts. Currently unused.</summary>
public sealed class OnPlayerTurnStartedTrigger : Trigger;
