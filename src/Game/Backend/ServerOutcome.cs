namespace Korvu.Game.Backend;

/// <summary>What came of a call to the server. Where it did not succeed, the player has been told why.</summary>
public readonly record struct ServerOutcome<T>(bool Succeeded, T? Value);
