namespace Varnkit;

/// <summary>The owner's turn starts.</summary>
public sealed class OnPlayerTurnStartedTrigger : Trigger;
