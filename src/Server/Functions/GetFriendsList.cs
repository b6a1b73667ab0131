using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Lists the player's friends, what they are doing, and the latest friend requests.</summary>
public sealed class GetFriendsList(FriendStore friends) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        JsonConvert.SerializeObject(await friends.ListAsync(playerId));
}
