namespace Korvu.Server.Matches;

/// <summary>Who takes part in a match, by the object that stands for him in the room, and with which creature.</summary>
public sealed record MatchPlayer(string Id, int Figure, int Creature);
