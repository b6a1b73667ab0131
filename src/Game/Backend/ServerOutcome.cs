namespace Korvu.Game.Backend;

/// <summary>
/// The result of a call to the server. If it was not successful, the player has already seen the reason.
/// </summary>
public readonly record struct ServerOutcome<T>(bool Succeeded, T? Value);
