using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

public sealed class RemoveFriend(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeFriendshipAsync(string playerId, string otherId) =>
        friends.RemoveAsync(playerId, otherId);
}
