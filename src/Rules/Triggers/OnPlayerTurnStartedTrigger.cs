namespace Varnkit;

/// <summary>Fires when the turn of the card's owner starts. No card uses this trigger.</summary>
public sealed class OnPlayerTurnStartedTrigger : Trigger;
