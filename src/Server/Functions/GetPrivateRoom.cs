using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Returns a private room, if the player has created it or is invited to it.</summary>
public sealed class GetPrivateRoom(FriendStore friends) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        await friends.FindPrivateRoomAsync(playerId, roomId: RequestReader.Read<string>(parameter)) is { } room
        ? JsonConvert.SerializeObject(room) : "";
}
