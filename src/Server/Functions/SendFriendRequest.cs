using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>If the other player has already sent a request, both players become friends at once.</summary>
public sealed class SendFriendRequest(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId) =>
        friends.RequestFriendshipAsync(playerId, otherId);
}
