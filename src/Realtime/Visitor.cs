namespace Korvu.Realtime;

/// <summary>Who wants to enter a room. Players meet only those with the same version of the game.</summary>
public sealed record Visitor(string? Ticket, string NickName, string AppVersion);
