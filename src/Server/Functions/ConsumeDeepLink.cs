using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Follows a friend link: sends a friend request to the player who created it.</summary>
public sealed class ConsumeDeepLink(FriendStore friends) : FriendFunction
{
    // The game sends the token of the link instead of a player's id.
    protected override Task<FriendSystemResponse> ChangeFriendshipAsync(string playerId, string otherId) =>
        friends.FollowLinkAsync(playerId, otherId);
}
