namespace Korvu.Realtime;

/// <summary>
/// An event that a player has sent to the room. Sender is his actor number, which the server guarantees. Place is the
/// number of the event among all events from this sender to this receiver.
/// </summary>
public sealed record EventData(byte Code, object? Content, int Sender, int Place = 0);
