namespace Korvu.Realtime;

/// <summary>A player who wants to enter a room. Only players with the same version of the game can meet.</summary>
public sealed record Visitor(string? Ticket, string NickName, string AppVersion);
