namespace Varnkit;

/// <summary>Fires when the turn of the card's owner ends. No card uses this trigger.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
