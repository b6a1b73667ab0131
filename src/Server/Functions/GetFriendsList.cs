/*
 * Serializes what FriendStore lists as the caller's friends and requests; the parameter is
 * ignored.
 */
using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

public sealed class GetFriendsList(FriendStore friends) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        JsonConvert.SerializeObject(await friends.ListFriendsAndRequestsAsync(playerId));
}
