namespace Korvu.Server.Rooms;

/// <summary>A player in a room.</summary>
/// <param name="ActorNumber">The player's number in this room.</param>
/// <param name="IsReferee">Whether the player's device is the referee of the match.</param>
public sealed record Member(string ConnectionId, int ActorNumber, bool IsReferee);
