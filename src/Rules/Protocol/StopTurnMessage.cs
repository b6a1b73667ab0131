namespace Varnkit;

/// <summary>Currently unused. A player ends his turn with an event that has no content.</summary>
public class StopTurnMessage : SeralizedMessage;
