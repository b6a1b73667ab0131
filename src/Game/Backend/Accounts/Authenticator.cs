using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

/// <summary>
/// The common steps of all sign-ins. Each sign-in has its own connection, so that the current player stays signed in
/// if the new sign-in fails.
/// </summary>
public abstract class Authenticator : IUserAuthenticator
{
    public abstract AuthenticationServices Service { get; }

    public DateTime LoginTokenExpiry { get; private set; }

    public BackendConnection? Context { get; private set; }

    public IUser? LoggedInUser { get; private set; }

    public string? PlayerEntity { get; private set; }

    public AuthenticatorStatus Status { get; private set; }

    /// <summary>Must be called only once: each sign-in needs a new authenticator.</summary>
    public async Task<SigninResult> LoginUser()
    {
        if (Status != AuthenticatorStatus.LoggedOut)
        {
            Status = AuthenticatorStatus.LoggedOut;
            return SigninResult.Failure(LocIDs.SignInWarning_Desc);
        }
        Status = AuthenticatorStatus.LoggingIn;
        try
        {
            var connection = PlayFabServerAdapter.ClientAPI.CreateForAnotherPlayer();
            var login = await Login(connection);
            var account = await connection.CallAsync(new GetAccount(PlayerId: login.PlayerId));
            (LoginTokenExpiry, Context, PlayerEntity) = (login.Expires, connection, login.PlayerId);
            LoggedInUser = new PlayFabUser(login, account.DisplayName);
            var (deviceId, mainThread) = (AuthenticatorUtility.DeviceId, World.Current.MainThread);
            connection.SignInAgain = () => RenewSession(connection, login.PlayerId, deviceId, mainThread);
            Status = AuthenticatorStatus.LoggedIn;
            Log.Info(SuccessMessage);
            return SigninResult.Successful(LoggedInUser);
        }
        catch (Exception error)
        {
            Status = AuthenticatorStatus.LoggedOut;
            AuthenticatorUtility.ValidateSigninErrors(error as CallFailedException, out _);
            return SigninResult.Failure(LocIDs.SignInWarning_Desc);
        }
    }

    /// <summary>
    /// Renews the session, which expires after some days. If this device now belongs to another account, the player is
    /// signed in to that account.
    /// </summary>
    static async Task RenewSession(
        BackendConnection connection, string playerId, string deviceId, MainThread mainThread)
    {
        var login = await connection.CreateForAnotherPlayer()
            .CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));
        if (login.PlayerId == playerId)
            connection.Session = login;
        else
            mainThread.Post(_ => ServerService.Server.Authentication.HandleAutomaticSignin().Forget(), null);
    }

    /// <summary>The message for the log after a successful sign-in.</summary>
    protected abstract string SuccessMessage { get; }

    protected abstract Task<SignedIn> Login(BackendConnection connection);
}
