namespace Varnkit;

/// <summary>The owner's turn ends.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
