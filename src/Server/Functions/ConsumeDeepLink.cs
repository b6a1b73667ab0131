using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Sends a friend request to the player who created a friend link.</summary>
public sealed class ConsumeDeepLink(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) =>
        friends.FollowLinkAsync(playerId, other);
}
