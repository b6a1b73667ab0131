namespace Varnkit;

/// <summary>The current player asks for the end of the turn. Idle: the event says it all and carries nothing.</summary>
public class StopTurnMessage : SeralizedMessage;
