using Newtonsoft.Json;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// A function that changes the friendship with another player. It receives the other player's id, either alone or in a
/// record, and returns a response code.
/// </summary>
public abstract class FriendFunction : CloudFunction
{
    public sealed override async Task<string> RunAsync(string playerId, string parameter)
    {
        try
        {
            var otherId = parameter.StartsWith('{')
                ? Request.Read<FriendRequestData>(parameter).userID
                : Request.Read<string>(parameter);
            return GetResponseString(await ChangeFriendshipAsync(playerId, otherId));
        }
        catch (JsonException)
        {
            return GetResponseString(FriendSystemResponse.Failure);
        }
    }

    protected abstract Task<FriendSystemResponse> ChangeFriendshipAsync(string playerId, string otherId);
}
