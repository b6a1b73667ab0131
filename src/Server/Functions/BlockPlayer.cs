using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Keeps another player away. A friendship ends with it.</summary>
public sealed class BlockPlayer(FriendStore friends) : FriendFunction
{
    protected override Task<FriendSystemResponse> RunForAsync(string playerId, string other) => friends.BlockAsync(playerId, other);
}
