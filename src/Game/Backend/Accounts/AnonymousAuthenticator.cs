using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Signs in with this device alone. Its first sign-in makes the account.</summary>
public sealed class AnonymousAuthenticator : Authenticator
{
    public override AuthenticationServices Service => AuthenticationServices.Anonymous;

    protected override string Welcome => "Anonymous Login successful";

    protected override Task<SignedIn> Login(BackendConnection line) =>
        line.CallAsync(new SignInWithDevice(AuthenticatorUtility.DeviceId, CreateAccount: true));
}
