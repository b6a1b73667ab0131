using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Signs in with the id of this device. The first sign-in creates the account.</summary>
public sealed class AnonymousAuthenticator : Authenticator
{
    static (Task<string> Server, Task<SignedIn> SignIn)? ahead;

    public override AuthenticationServices Service => AuthenticationServices.Anonymous;

    protected override string SuccessMessage => "Anonymous Login successful";

    static SignInWithDevice Call => new(AuthenticatorUtility.DeviceId, CreateAccount: true);

    /// <summary>
    /// Starts the first sign-in while the game is still loading, because the first call takes longest.
    /// </summary>
    public static void SignInAhead()
    {
        var (server, call) = (ServerService.Address, Call);
        ahead = (server, Task.Run(async () => await new BackendConnection(await server).CallAsync(call)));
    }

    protected override async Task<SignedIn> Login(BackendConnection line)
    {
        var begun = ahead;
        ahead = null;
        return line.Session = await (begun is var (server, signIn) && server == ServerService.Address ? signIn
            : line.CallAsync(Call));
    }
}
