namespace Korvu.Game.Backend;

/// <summary>If the call has failed, the player has already seen the reason.</summary>
public readonly record struct ServerCallResult<T>(bool Succeeded, T? Value);
