namespace Korvu.Server.Rooms;

/// <summary>Who can be reached in a room, and by which connection.</summary>
public sealed record Member(string Connection, int Actor, bool IsMaster);
