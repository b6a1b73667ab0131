namespace Varnkit;

/// <summary>The owner's turn starts. Currently unused: no card has such an ability.</summary>
public sealed class OnPlayerTurnStartedTrigger : Trigger;
