using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Sends a friend request to the player who created a friend link.</summary>
public sealed class ConsumeDeepLink(FriendStore friends) : FriendFunction
{
    // Here, otherId is the token of the link and not the id of a player.
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId) =>
        friends.UseFriendLinkAsync(playerId, otherId);
}
