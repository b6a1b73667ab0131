/*
 * Takes Google's place in PlayFabAuthenticationAdapter and refuses at once. LoginUser and
 * LinkAccount return completed tasks with a failure instead of throwing, so callers can treat them
 * like other failed attempts.
 */
using Korvu.Realtime;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

/// <summary>Always fails, because the game does not offer to sign in with Google.</summary>
public sealed class GooglePlayAuthenticator : IUserAuthenticator, IThirdPartyAuthenticator
{
    public AuthenticationServices Service => AuthenticationServices.Google;

    public DateTime LoginTokenExpiry => DateTime.MinValue;

    /// <summary>
    /// The adapter reads this only after a successful sign-in, which never happens here.
    /// </summary>
    public BackendConnection? Context => null;

    public IUser? LoggedInUser => null;

    public string? PlayerEntity => null;

    public AuthenticatorStatus Status => AuthenticatorStatus.LoggedOut;

    public Task<SigninResult> LoginUser() => Task.FromResult(SigninResult.Failure(LocIDs.SignInWarning_NotOffered));

    public Task<StandardServerResult> LinkAccount() =>
        Task.FromResult(StandardServerResult.Failure(LocIDs.SignInWarning_NotOffered));
}
