namespace Korvu.Server.PlayFab;

/// <summary>The server has no data for this version of the game.</summary>
public sealed class VersionException(string message) : Exception(message);
