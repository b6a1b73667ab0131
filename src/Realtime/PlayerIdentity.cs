namespace Korvu.Realtime;

/// <param name="Ticket">The secret of the player's session, or null if nobody is signed in.</param>
public sealed record PlayerIdentity(string? Ticket, string NickName, string AppVersion);
