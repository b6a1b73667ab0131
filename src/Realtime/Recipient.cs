namespace Korvu.Realtime;

/// <summary>
/// The receiver of an event, and the event's number. The events from one player to another are numbered from 0.
/// </summary>
public readonly record struct Recipient(int Actor, int EventNumber);
