using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Declines a friend request, or withdraws one.</summary>
public sealed class DeclineFriendRequest(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) =>
        friends.RemoveAsync(playerId, other);
}
