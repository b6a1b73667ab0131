namespace Korvu.Game.Backend;

/// <summary>
/// The result of a <see cref="ServerCall"/>. If the call has failed, the player has already seen the reason.
/// </summary>
public readonly record struct ServerOutcome<T>(bool Succeeded, T? Value);
