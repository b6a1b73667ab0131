namespace Korvu.Realtime;

/// <summary>
/// An object that exists on the devices of all players in a room, created from the template with this name. It is
/// removed when its owner leaves.
/// </summary>
public sealed record NetworkObject(int ViewId, int Owner, string Template, object?[] Data);
