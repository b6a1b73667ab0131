/*
 * Expects a bare integer as the parameter. Other text, or a number without a FriendGameState,
 * gives Failure and leaves Presence untouched. The IsDefined check is needed because the cast
 * accepts any int.
 */
using Korvu.Server.Social;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.Functions;

/// <summary>Stores what the player is doing, so that friends can see it.</summary>
public sealed class UpdateGameStatus(Presence presence) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        if (!int.TryParse(parameter, out var stateNumber) || !Enum.IsDefined((FriendGameState)stateNumber))
            return GetResponseString(FriendSystemResponse.Failure);
        await presence.SetAsync(playerId, (FriendGameState)stateNumber);
        return GetResponseString(FriendSystemResponse.Success);
    }
}
