namespace Korvu.Server.Matches;

/// <param name="ViewId">The id of the network object that represents the player in the room.</param>
public sealed record MatchPlayer(string Id, int ViewId, int CreatureId);
