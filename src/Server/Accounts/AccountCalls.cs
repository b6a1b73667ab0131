using Korvu.Records.Calls;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

/// <summary>The calls about accounts.</summary>
public static class AccountCalls
{
    public static void MapAccounts(this WebApplication app)
    {
        var accounts = app.Services.GetRequiredService<AccountStore>();
        var recovery = app.Services.GetRequiredService<Recovery>();
        var limits = app.Services.GetRequiredService<RateLimits>();

        app.MapOpenCall<SignInWithDevice, SignedIn>(accounts.SignInWithDeviceAsync);
        app.MapOpenCall<SignInWithEmail, SignedIn>(accounts.SignInWithEmailAsync);
        app.MapOpenCall<SendRecoveryMail>(recovery.SendMailAsync);

        app.MapCall<GetAccount, Account>((call, _) => accounts.FindAsync(call));
        app.MapCall<LinkDevice>((call, player) => accounts.LinkDeviceAsync(player, call));
        app.MapCall<LinkEmail>((call, player) => accounts.LinkEmailAsync(player, call));
        app.MapCall<RegisterForPush>((call, player) => accounts.RegisterForPushAsync(player, call.DeviceToken));
        app.MapCall<SetDisplayName, Account>((call, player) => accounts.SetDisplayNameAsync(player, call.DisplayName));
        app.MapCall<SetLanguage>((call, player) => accounts.SetLanguageAsync(player, call.Language));
        app.MapCall<GetProfile, Profile>((_, player) => accounts.GetProfileAsync(player));

        // The two pages behind the link of a recovery mail, the only ones for a browser.
        app.MapGet("/recovery/{token}", (string token) => Results.Content(RecoveryPage.Form, "text/html"));
        app.MapPost("/recovery/{token}", async (HttpContext http, string token) =>
        {
            try
            {
                limits.CountAttempt(http);
                var form = await http.Request.ReadFormAsync();
                await recovery.SetPasswordAsync(token, form["password"].ToString());
                return Results.Content(RecoveryPage.Done, "text/html");
            }
            catch (CallException refusal)
            {
                return Results.Content(RecoveryPage.Refused(refusal.Message), "text/html", statusCode: StatusCodes.Status400BadRequest);
            }
        }).DisableAntiforgery();
    }
}
