using Korvu.Records.Calls;
using Korvu.Server.Matches;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

/// <summary>The calls about accounts.</summary>
public static class AccountCalls
{
    public static void MapAccounts(this WebApplication app)
    {
        var accounts = app.Services.GetRequiredService<AccountStore>();
        var results = app.Services.GetRequiredService<MatchResults>();
        var recovery = app.Services.GetRequiredService<Recovery>();

        // The game reads the player's records and asks about an abandoned match at the same time: both must tell the same.
        async Task<SignedIn> EnterAsync(Task<SignedIn> signIn)
        {
            var session = await signIn;
            return await results.SettleAsync(session.PlayerId, _ => session);
        }

        app.MapOpenCall<SignInWithDevice, SignedIn>((call, _) => EnterAsync(accounts.SignInWithDeviceAsync(call)));
        app.MapOpenCall<SignInWithEmail, SignedIn>((call, address) => EnterAsync(accounts.SignInWithEmailAsync(call, address)));
        app.MapOpenCall<SendRecoveryMail, Done>((call, _) => Task.FromResult(recovery.Ask(call)));

        app.MapCall<GetAccount, Account>((call, _) => accounts.FindAsync(call));
        app.MapCall<LinkDevice>((call, player) => accounts.LinkDeviceAsync(player, call));
        app.MapCall<LinkEmail>((call, player) => accounts.LinkEmailAsync(player, call));
        app.MapCall<RegisterForPush>((call, player) => accounts.RegisterForPushAsync(player, call.DeviceToken));
        app.MapCall<SetDisplayName, Account>((call, player) => accounts.SetDisplayNameAsync(player, call.DisplayName));
        app.MapCall<SetLanguage>((call, player) => accounts.SetLanguageAsync(player, call.Language));
        app.MapCall<GetProfile, Profile>((_, player) => accounts.GetProfileAsync(player));
    }
}
