namespace Korvu.Realtime;

/// <summary>
/// Something that a member told the room. Sender is his actor number, as the server knows it, and place the event's among all
/// that he has told the receiver.
/// </summary>
public sealed record EventData(byte Code, object? Content, int Sender, int Place = 0);
