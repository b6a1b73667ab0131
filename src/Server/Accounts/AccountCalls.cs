/*
 * Connects the account calls of the router to the account store and the password recovery. Calls
 * mapped as anonymous work without a signed-in player, and their handlers get an IP address as
 * second argument; the other handlers get the caller's player id there. Both kinds of sign-in pass
 * through one local function that also adds match results before the session is returned.
 */
using Korvu.Records.Calls;
using Korvu.Server.Matches;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

public static class AccountCalls
{
    public static void MapAccountCalls(this CallRouter calls, IServiceProvider services)
    {
        var accounts = services.GetRequiredService<AccountStore>();
        var matchResults = services.GetRequiredService<MatchResults>();
        var passwordRecovery = services.GetRequiredService<PasswordRecovery>();

        // The sign-in must finish first, because its session supplies the player id for the match
        // results. If it throws, no results are added.
        async Task<PlayerSession> FinishSignInAsync(Task<PlayerSession> signIn)
        {
            var session = await signIn;
            return await matchResults.AddMatchesEndedWhileAwayAsync(session.PlayerId, getReturnValue: _ => session);
        }

        calls.MapAnonymous<SignInWithDevice, PlayerSession>((call, _) =>
            FinishSignInAsync(accounts.SignInWithDeviceAsync(call)));
        calls.MapAnonymous<SignInWithEmail, PlayerSession>((call, ipAddress) =>
            FinishSignInAsync(accounts.SignInWithEmailAsync(call, ipAddress)));
        // RequestMail returns its reply directly, so the reply is wrapped in a completed task.
        calls.MapAnonymous<SendRecoveryMail, EmptyReply>((call, _) =>
            Task.FromResult(passwordRecovery.RequestMail(call)));

        // Looks up the player named in the call, not the caller.
        calls.Map<GetAccount, Account>((call, _) => accounts.GetAccountAsync(call));
        calls.Map<LinkDevice>((call, playerId) => accounts.LinkDeviceAsync(playerId, call));
        calls.Map<LinkEmail>((call, playerId) => accounts.LinkEmailAsync(playerId, call));
        calls.Map<RegisterForPush>((call, playerId) => accounts.RegisterForPushAsync(playerId, call.DeviceToken));
        calls.Map<SetDisplayName, Account>((call, playerId) =>
            accounts.SetDisplayNameAsync(playerId, call.DisplayName));
        calls.Map<SetLanguage>((call, playerId) => accounts.SetLanguageAsync(playerId, call.Language));
        calls.Map<GetProfile, Profile>((_, playerId) => accounts.GetProfileAsync(playerId));
    }
}
