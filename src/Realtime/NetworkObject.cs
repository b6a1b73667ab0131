namespace Korvu.Realtime;

/// <summary>An object that exists on the devices of all players in a room.</summary>
/// <param name="Owner">The actor number of the player who owns the object.</param>
public sealed record NetworkObject(int ViewId, int Owner, string Template, object?[] Data);
