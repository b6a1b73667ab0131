using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Signs in with the id of this device. The first sign-in creates the account.</summary>
public sealed class AnonymousAuthenticator : Authenticator
{
    static (Task<string> Address, Task<SignedIn> SignIn)? earlySignIn;

    public override AuthenticationServices Service => AuthenticationServices.Anonymous;

    protected override string SuccessMessage => "Anonymous Login successful";

    static SignInWithDevice SignInCall => new(AuthenticatorUtility.DeviceId, CreateAccount: true);

    /// <summary>
    /// Starts the first sign-in while the game is still loading, because the first call to the server takes longest.
    /// </summary>
    public static void StartEarlySignIn()
    {
        var (address, call) = (ServerService.Address, SignInCall);
        earlySignIn = (address, Task.Run(async () => await new BackendConnection(await address).CallAsync(call)));
    }

    protected override async Task<SignedIn> Login(BackendConnection connection)
    {
        var startedSignIn = earlySignIn;
        earlySignIn = null;
        connection.Session = startedSignIn is var (address, signIn) && address == ServerService.Address
            ? await signIn
            : await connection.CallAsync(SignInCall);
        return connection.Session;
    }
}
