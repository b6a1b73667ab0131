using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Returns the private room that the player is invited to.</summary>
public sealed class GetPrivateRoom(FriendStore friends) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        await friends.FindRoomAsync(playerId, Request.Read<string>(parameter)) is { } room
        ? JsonConvert.SerializeObject(room) : "";
}
