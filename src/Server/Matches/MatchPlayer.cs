namespace Korvu.Server.Matches;

/// <summary>A player in a match.</summary>
/// <param name="Figure">The view id of the object that represents him in the room.</param>
/// <param name="Creature">The id of his creature's look.</param>
public sealed record MatchPlayer(string Id, int Figure, int Creature);
