namespace Korvu.Server.Rooms;

/// <summary>A member of a room.</summary>
/// <param name="Actor">The actor number of the player in this room.</param>
public sealed record Member(string Connection, int Actor, bool IsMaster);
