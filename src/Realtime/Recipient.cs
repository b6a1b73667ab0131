namespace Korvu.Realtime;

/// <summary>
/// A player who receives an event, and the number of the event among all events from this sender to him.
/// </summary>
public readonly record struct Recipient(int Actor, int Place);
