/*
 * Leaves the change to FriendStore, where one method removes either a friendship or a request
 * between the two players.
 */
using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

public sealed class RemoveFriend(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId) =>
        friends.RemoveFriendOrRequestAsync(playerId, otherId);
}
