namespace Korvu.Realtime;

/// <summary>
/// An object that exists on the devices of all players in a room. Each device creates it from a template, and removes
/// it when its owner leaves the room.
/// </summary>
public sealed record NetworkObject(int ViewId, int Owner, string Template, object?[] Data);
