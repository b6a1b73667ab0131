using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Stores what the player is doing, for friends to see.</summary>
public sealed class UpdateGameStatus(Presence presence) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        if (!int.TryParse(parameter, out var state) || !Enum.IsDefined((FriendGameState)state))
            return GetResponseString(FriendSystemResponse.Failure);
        await presence.SetAsync(playerId, (FriendGameState)state);
        return GetResponseString(FriendSystemResponse.Success);
    }
}
