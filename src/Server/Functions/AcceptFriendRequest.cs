/*
 * Has FriendStore accept a friend request for the calling player; FriendFunction reads the other
 * player's id and writes the answer.
 */
using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

public sealed class AcceptFriendRequest(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId) =>
        friends.AcceptRequestAsync(playerId, otherId);
}
