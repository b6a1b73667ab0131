namespace Varnkit;

/// <summary>A player wants to end his turn. Currently unused, since the event needs no content.</summary>
public class StopTurnMessage : SeralizedMessage;
