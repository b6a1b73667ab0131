/*
 * Handles what the friend functions have in common. RunAsync reads an id from the parameter,
 * passes it to the subclass's ChangeRelationAsync and writes the response as the answer. A
 * JsonException becomes Failure, while other exceptions go on to the caller.
 */
using Newtonsoft.Json;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public abstract class FriendFunction : CloudFunction
{
    public sealed override async Task<string> RunAsync(string playerId, string parameter)
    {
        try
        {
            // The game sends either the other player's id or a record that contains this id.
            var otherId = parameter.StartsWith('{')
                ? RequestReader.Read<FriendRequestData>(parameter).userID
                : RequestReader.Read<string>(parameter);
            return GetResponseString(await ChangeRelationAsync(playerId, otherId));
        }
        catch (JsonException)
        {
            return GetResponseString(FriendSystemResponse.Failure);
        }
    }

    /// <summary>
    /// The first id is the caller's, and the second comes from the request, so subclasses must
    /// expect any text there. ConsumeDeepLink receives a link's token in its place.
    /// </summary>
    protected abstract Task<FriendSystemResponse> ChangeRelationAsync(string playerId, string otherId);
}
