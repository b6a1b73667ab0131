using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Asks another player to be friends. Two who ask each other are friends at once.</summary>
public sealed class SendFriendRequest(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) => friends.RequestAsync(playerId, other);
}
