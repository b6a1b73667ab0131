/*
 * Invites another player to a room. RunAsync reads the request, loads the caller's account and
 * passes the challenge to FriendStore, whose response becomes the answer. A request that is
 * unreadable or incomplete gets Failure.
 */
using Korvu.Server.Accounts;
using Korvu.Server.Rooms;
using Korvu.Server.Social;
using Newtonsoft.Json;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class ChallengePlayer(FriendStore friends, AccountStore accounts, RoomConnections connections)
    : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        try
        {
            var request = RequestReader.Read<ChallengeRequest>(parameter);
            // The room's id needs 1 to 100 characters. A missing room, room id or invited player
            // ends the call here, before the stores are used.
            if (request.roomToJoin?.roomID is not { Length: > 0 and <= 100 } roomId
                || request.invitedUserID is not { } invitedPlayerId)
                return GetResponseString(FriendSystemResponse.Failure);
            // The challenger's id in the request could be forged.
            var challenger = await accounts.GetAccountAsync(new(PlayerId: playerId));
            var response = await friends.ChallengeAsync(challenger, roomId, invitedPlayerId);
            // Notifies only after the challenge has succeeded, so that a refused one is not
            // announced.
            if (response == FriendSystemResponse.Success)
                await connections.NotifyOfInboxMessageAsync(invitedPlayerId);
            return GetResponseString(response);
        }
        catch (JsonException)
        {
            return GetResponseString(FriendSystemResponse.Failure);
        }
    }
}
