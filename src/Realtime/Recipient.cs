namespace Korvu.Realtime;

/// <param name="Actor">The receiver's number in the room.</param>
/// <param name="EventNumber">The event's number among all from its sender to this receiver, starting at 0.</param>
public readonly record struct Recipient(int Actor, int EventNumber);
