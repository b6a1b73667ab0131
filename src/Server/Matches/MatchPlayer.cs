namespace Korvu.Server.Matches;

/// <param name="NetworkId">The id by which the rules and the messages of the match identify the player.</param>
public sealed record MatchPlayer(string Id, int NetworkId, int KorvuId);
