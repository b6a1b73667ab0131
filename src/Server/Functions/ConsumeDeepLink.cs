using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Follows a friend link: asks whoever made it to be friends.</summary>
public sealed class ConsumeDeepLink(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) => friends.FollowLinkAsync(playerId, other);
}
