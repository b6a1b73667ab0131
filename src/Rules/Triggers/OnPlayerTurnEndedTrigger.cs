namespace Varnkit;

/// <summary>Fires when the turn of the card's owner ends. Currently unused.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
