/*
 * Signs in with the device id, if possible through a call that StartEarlySignIn has already begun.
 * Login takes the early tasks from the static field and falls back to a new call when there are
 * none or the server address has been replaced.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Signs in with the id of this device. The first sign-in creates the account.</summary>
public sealed class AnonymousAuthenticator : Authenticator
{
    static (Task<string> AddressTask, Task<PlayerSession> SignInTask)? earlySignIn;

    public override AuthenticationServices Service => AuthenticationServices.Anonymous;

    protected override string SuccessLogMessage => "Anonymous Login successful";

    static SignInWithDevice SignInCall => new(AuthenticatorUtility.DeviceId, CreateAccount: true);

    public static void StartEarlySignIn()
    {
        var (addressTask, call) = (ServerService.Address, SignInCall);
        earlySignIn =
            (addressTask, Task.Run(async () => await new BackendConnection(await addressTask).CallAsync(call)));
    }

    protected override async Task<PlayerSession> Login(BackendConnection connection)
    {
        // Taken out before the await, so an early sign-in is used at most once. If it fails, the
        // next attempt makes a new call.
        var earlyTasks = earlySignIn;
        earlySignIn = null;
        connection.Session =
            earlyTasks is var (addressTask, signInTask) && addressTask == ServerService.Address
                ? await signInTask
                : await connection.CallAsync(SignInCall);
        return connection.Session;
    }
}
