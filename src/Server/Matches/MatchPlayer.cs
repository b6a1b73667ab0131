namespace Korvu.Server.Matches;

/// <summary>A player in a match.</summary>
/// <param name="ViewId">The view id of the network object that represents him in the room.</param>
/// <param name="Creature">The id of his creature's look.</param>
public sealed record MatchPlayer(string Id, int ViewId, int Creature);
