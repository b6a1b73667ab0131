namespace Korvu.Server.Rooms;

/// <summary>A player in a room. One player's device is also the referee of the match.</summary>
/// <param name="ActorNumber">The player's number in this room.</param>
public sealed record Member(string ConnectionId, int ActorNumber, bool IsReferee);
