using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>
/// Declines a friend request from another player, or withdraws the player's own request. If the request has already
/// been accepted, this ends the friendship.
/// </summary>
public sealed class DeclineFriendRequest(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId) =>
        friends.RemoveFriendOrRequestAsync(playerId, otherId);
}
