/*
 * Lists the accounts that the caller has blocked, read from FriendStore, as a BlockedUsers record.
 * An account without a display name gets an empty one instead of null.
 */
using Korvu.Server.Social;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class GetBlockedPlayers(FriendStore friends) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        var blockedAccounts = await friends.ListBlockedPlayersAsync(playerId);
        return RecordJson.Write(new BlockedUsers([.. blockedAccounts.Select(account =>
            new BlockedUsers.BlockedUser { userID = account.PlayerId, displayName = account.DisplayName ?? "" })]));
    }
}
