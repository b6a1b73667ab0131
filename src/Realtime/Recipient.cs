namespace Korvu.Realtime;

/// <summary>A player who receives an event. Events are numbered separately for each sender and receiver.</summary>
public readonly record struct Recipient(int Actor, int EventNumber);
