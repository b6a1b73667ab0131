namespace Varnkit;

/// <summary>The owner's turn ends. Currently unused: no card has such an ability.</summary>
public sealed class OnPlayerTurnEndedTrigger : Trigger;
