namespace Korvu.Realtime;

/// <param name="Actor">The receiver's number in the room.</param>
/// <param name="EventNumber">Counts the events from the same sender to this receiver, starting at 0.</param>
public readonly record struct Recipient(int Actor, int EventNumber);
