/*
 * Lets a player sign in by e-mail, or adds an e-mail login to the account already in use.
 * SetSigninDetails has to run first, because both Login and LinkAccount read the stored address
 * and password. Login lets a refused call throw, whereas LinkAccount turns it into a result with a
 * warning for the player.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Signs in with an e-mail address and a password.</summary>
public sealed class PlayfabAuthenticator : Authenticator, IThirdPartyAuthenticator
{
    /// <summary>
    /// Must not exceed 32, the number of hex digits in a Guid formatted with "N", or the range in
    /// GenerateUniqueUsername throws.
    /// </summary>
    const int targetUsernameLength = 20;

    UserSigninDetails signinDetails;

    public override AuthenticationServices Service => AuthenticationServices.PlayFab;

    protected override string SuccessLogMessage => "Login with email successful";

    public void SetSigninDetails(UserSigninDetails _signinDetails) => signinDetails = _signinDetails;

    protected override async Task<PlayerSession> Login(BackendConnection connection)
    {
        var login = await connection.CallAsync(new SignInWithEmail(signinDetails.username, signinDetails.password));
        // Has to follow the sign-in on the same connection, because it works on the account that
        // is current there.
        await AuthenticatorUtility.LinkIDToCurrentPlayFabAccount(connection);
        return login;
    }

    public async Task<StandardServerResult> LinkAccount()
    {
        try
        {
            await PlayFabServerAdapter.ClientAPI.CallAsync(new LinkEmail(signinDetails.username, signinDetails.password,
                GenerateUniqueUsername()));
            return StandardServerResult.Successful;
        }
        catch (CallFailedException error)
        {
            Log.Error($"The account could not be linked: {error.Message} ({error.Code})");
            // A code without its own arm is shown as an invalid e-mail address.
            return StandardServerResult.Failure(error.Code switch
            {
                CallError.EmailAddressNotAvailable => LocIDs.EmailSignin_EmailAlreadyTaken,
                CallError.InvalidPassword => LocIDs.EmailSignin_PasswordInvalid,
                CallError.AccountAlreadyLinked => LocIDs.EmailSignin_AccountAlreadyLinked,
                CallError.ServerError => LocIDs.AccountLinkWarning_Desc,
                _ => LocIDs.EmailSignin_EmailInvalid,
            });
        }
    }

    /// <summary>The server requires a user name, but players never see it.</summary>
    public static string GenerateUniqueUsername() => Guid.NewGuid().ToString("N")[..targetUsernameLength];
}
