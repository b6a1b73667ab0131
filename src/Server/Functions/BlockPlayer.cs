using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Blocks another player and ends any friendship with that player.</summary>
public sealed class BlockPlayer(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeFriendshipAsync(string playerId, string otherId) =>
        friends.BlockAsync(playerId, otherId);
}
