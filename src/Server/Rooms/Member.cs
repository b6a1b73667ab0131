namespace Korvu.Server.Rooms;

/// <summary>A player in a room. The game of one player in the room is the referee of the match.</summary>
/// <param name="Connection">The id of the player's connection.</param>
/// <param name="Actor">The number of the player in this room.</param>
public sealed record Member(string Connection, int Actor, bool IsReferee);
