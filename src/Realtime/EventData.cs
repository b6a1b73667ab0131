namespace Korvu.Realtime;

/// <summary>
/// An event that a player has sent to members of his room. The server sets the sender's actor number, which identifies
/// him in the room. Events are numbered from 0, separately for each sender and receiver.
/// </summary>
public sealed record EventData(byte Code, object? Content, int Sender, int EventNumber = 0);
