/*
 * Runs the steps that are common to sign-ins of derived classes. LoginUser takes Status from
 * LoggedOut through LoggingIn to LoggedIn, lets the subclass's Login work on a signed-out copy of
 * ClientAPI, and then asks for the account's name. It fills only this object's properties;
 * PlayFabAuthenticationAdapter makes the new connection the active one. RenewSession is attached
 * to the connection to replace its session later.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

public abstract class Authenticator : IUserAuthenticator
{
    public abstract AuthenticationServices Service { get; }

    public DateTime LoginTokenExpiry { get; private set; }

    public BackendConnection? Context { get; private set; }

    public IUser? LoggedInUser { get; private set; }

    public string? PlayerEntity { get; private set; }

    public AuthenticatorStatus Status { get; private set; }

    /// <summary>
    /// Fails if this authenticator is already signed in or signing in, but resets the status so that the next call can
    /// succeed.
    /// </summary>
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
            // Another authenticator may have signed in a player on ClientAPI. If this sign-in fails, that player must
            // stay signed in.
            var connection = PlayFabServerAdapter.ClientAPI.CreateSignedOutCopy();
            var session = await Login(connection);
            var account = await connection.CallAsync(new GetAccount(PlayerId: session.PlayerId));
            (LoginTokenExpiry, Context, PlayerEntity) = (session.Expires, connection, session.PlayerId);
            LoggedInUser = new PlayFabUser(session, account.DisplayName);
            // Both come from World.Current, so they are read now and passed on, and RenewSession
            // does not have to read them when it runs.
            var (deviceId, mainThread) = (AuthenticatorUtility.DeviceId, World.Current.MainThread);
            connection.SignInAgain = () => RenewSession(connection, session.PlayerId, deviceId, mainThread);
            Status = AuthenticatorStatus.LoggedIn;
            Log.Info(SuccessLogMessage);
            return SigninResult.Successful(LoggedInUser);
        }
        catch (Exception error)
        {
            // Without this reset, the next call would fail at the status check above.
            Status = AuthenticatorStatus.LoggedOut;
            AuthenticatorUtility.ValidateSigninErrors(error as CallFailedException, out _);
            return SigninResult.Failure(LocIDs.SignInWarning_Desc);
        }
    }

    static async Task RenewSession(
        BackendConnection connection, string playerId, string deviceId, MainThread mainThread)
    {
        // The copy leaves the current session untouched until the player id is checked. A device
        // without an account gets a new one here, whose id differs, so it takes the second branch.
        var session = await connection.CreateSignedOutCopy()
            .CallAsync(new SignInWithDevice(deviceId, CreateAccount: true));
        // A session of another player must not be put on this connection, because LoggedInUser and
        // PlayerEntity would still name the old one.
        if (session.PlayerId == playerId)
            connection.Session = session;
        else
            // This device now belongs to another account.
            mainThread.Post(_ => ServerService.Server.Authentication.HandleAutomaticSignin().Forget(), null);
    }

    protected abstract string SuccessLogMessage { get; }

    /// <summary>
    /// Returns the session or throws. LoginUser turns an exception into a failed result.
    /// </summary>
    protected abstract Task<PlayerSession> Login(BackendConnection connection);
}
