namespace Varnkit;

/// <summary>The current player asks for the end of the turn.</summary>
public class StopTurnMessage : SeralizedMessage;
