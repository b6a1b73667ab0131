/*
 * Deletes the calling player's account, ignores the parameter, and answers with a default
 * ResultsData once the deletion is done.
 */
using Korvu.Server.Accounts;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class DeleteAccount(AccountStore accounts) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await accounts.DeleteAsync(playerId);
        return RecordJson.Write(new ResultsData());
    }
}
