using Korvu.Records.Calls;
using Korvu.Server.Matches;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

/// <summary>Answers the game's calls about accounts.</summary>
public static class AccountCalls
{
    public static void MapAccounts(this Calls calls, IServiceProvider services)
    {
        var accounts = services.GetRequiredService<AccountStore>();
        var results = services.GetRequiredService<MatchResults>();
        var recovery = services.GetRequiredService<PasswordRecovery>();

        // After a sign-in, the game asks for the player's data. So matches that ended while he was away are added
        // before the sign-in is answered.
        async Task<SignedIn> SignInAsync(Task<SignedIn> signIn)
        {
            var session = await signIn;
            return await results.AddMissedMatchesAsync(session.PlayerId, _ => session);
        }

        calls.MapAnonymous<SignInWithDevice, SignedIn>((call, _) => SignInAsync(accounts.SignInWithDeviceAsync(call)));
        calls.MapAnonymous<SignInWithEmail, SignedIn>((call, address) =>
            SignInAsync(accounts.SignInWithEmailAsync(call, address)));
        calls.MapAnonymous<SendRecoveryMail, Done>((call, _) => Task.FromResult(recovery.RequestMail(call)));

        calls.Map<GetAccount, Account>((call, _) => accounts.FindAsync(call));
        calls.Map<LinkDevice>((call, player) => accounts.LinkDeviceAsync(player, call));
        calls.Map<LinkEmail>((call, player) => accounts.LinkEmailAsync(player, call));
        calls.Map<RegisterForPush>((call, player) => accounts.RegisterForPushAsync(player, call.DeviceToken));
        calls.Map<SetDisplayName, Account>((call, player) => accounts.SetDisplayNameAsync(player, call.DisplayName));
        calls.Map<SetLanguage>((call, player) => accounts.SetLanguageAsync(player, call.Language));
        calls.Map<GetProfile, Profile>((_, player) => accounts.GetProfileAsync(player));
    }
}
