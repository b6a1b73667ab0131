namespace Korvu.Realtime;

/// <summary>A player who wants to enter a room.</summary>
/// <param name="Ticket">The secret of the player's session, or null if nobody is signed in.</param>
public sealed record PlayerIdentity(string? Ticket, string NickName, string AppVersion);
