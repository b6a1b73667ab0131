namespace Korvu.Realtime;

/// <summary>Something that a member told the room. Sender is his actor number, as the server knows it.</summary>
public sealed record EventData(byte Code, object? Content, int Sender);
