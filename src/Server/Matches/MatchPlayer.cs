namespace Korvu.Server.Matches;

/// <param name="ViewId">The id by which the rules and the messages of the match identify the player.</param>
public sealed record MatchPlayer(string Id, int ViewId, int KorvuId);
