namespace Varnkit;

/// <summary>Currently unused.</summary>
public class StopTurnMessage : SeralizedMessage;
