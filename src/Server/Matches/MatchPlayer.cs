namespace Korvu.Server.Matches;

/// <param name="ViewId">The id of the player's network object in the room.</param>
public sealed record MatchPlayer(string Id, int ViewId, int KorvuId);
