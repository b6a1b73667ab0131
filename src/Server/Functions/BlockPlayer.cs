/*
 * Has FriendStore block another player for the caller; FriendFunction reads that player's id and
 * writes the answer.
 */
using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

public sealed class BlockPlayer(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string blockedPlayerId) =>
        friends.BlockAsync(playerId, blockedPlayerId);
}
