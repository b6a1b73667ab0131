namespace Korvu.Server.PlayFab;

/// <summary>The server knows nothing of this version of the game.</summary>
public sealed class VersionException(string message) : Exception(message);
