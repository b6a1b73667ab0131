/*
 * Hands both player ids to FriendStore.UnblockAsync, whose FriendSystemResponse is the result.
 */
using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Unblocks a player.</summary>
public sealed class UnblockPlayer(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) =>
        friends.UnblockAsync(playerId, other);
}
