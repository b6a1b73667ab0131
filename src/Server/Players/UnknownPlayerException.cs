namespace Korvu.Server.Players;

/// <summary>The player's account has been deleted.</summary>
public sealed class UnknownPlayerException() : Exception("There is no such player.");
