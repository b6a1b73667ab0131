namespace Varnkit;

/// <summary>Currently unused: <see cref="NetworkProtocol.StopTurn"/> is sent without a message.</summary>
public class StopTurnMessage : SeralizedMessage;
