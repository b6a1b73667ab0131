namespace Korvu.Realtime;

/// <param name="Sender">The number that identifies the sender in the room.</param>
/// <param name="EventNumber">Counts the events from this sender to this receiver, starting at 0.</param>
public sealed record EventData(byte Code, object? Content, int Sender, int EventNumber = 0);
