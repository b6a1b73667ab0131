namespace Varnkit;

/// <summary>The owner's turn ends. Idle: no card has such an ability.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
