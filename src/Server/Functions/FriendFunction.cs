using Newtonsoft.Json;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// A function about another player. The request contains that player's id, either alone or in a record. The answer is a
/// code.
/// </summary>
public abstract class FriendFunction : CloudFunction
{
    public sealed override async Task<string> RunAsync(string playerId, string parameter)
    {
        try
        {
            var other = parameter.StartsWith('{')
                ? Request.Read<FriendRequestData>(parameter).userID
                : Request.Read<string>(parameter);
            return GetResponseString(await RunForAsync(playerId, other));
        }
        catch (JsonException)
        {
            return GetResponseString(FriendSystemResponse.Failure);
        }
    }

    protected abstract Task<FriendSystemResponse> RunForAsync(string playerId, string other);
}
