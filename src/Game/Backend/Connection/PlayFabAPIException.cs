namespace Korvu.Server.PlayFab;

/// <summary>The server refused a call, or did not answer it.</summary>
public sealed class PlayFabAPIException(string message, Exception? cause = null) : Exception(message, cause);
