namespace Korvu.Server.PlayFab;

/// <summary>The server has refused a call or has not answered.</summary>
public sealed class PlayFabAPIException(string message, Exception? cause = null) : Exception(message, cause);
