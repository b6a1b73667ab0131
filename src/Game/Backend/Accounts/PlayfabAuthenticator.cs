using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>
/// Signs in with an e-mail address and a password, so that the player can use the account on several devices.
/// </summary>
public sealed class PlayfabAuthenticator : Authenticator, IThirdPartyAuthenticator
{
    const int targetUsernameLength = 20;

    UserSigninDetails signinDetails;

    public override AuthenticationServices Service => AuthenticationServices.PlayFab;

    protected override string SuccessMessage => "Login with email successful";

    public void SetSigninDetails(UserSigninDetails _signinDetails) => signinDetails = _signinDetails;

    protected override async Task<SignedIn> Login(BackendConnection connection)
    {
        var login = await connection.CallAsync(new SignInWithEmail(signinDetails.username, signinDetails.password));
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
            return StandardServerResult.Failure(error.Code switch
            {
                CallError.EmailAddressNotAvailable => LocIDs.EmailSignin_EmailAlreadyTaken,
                // The game has already rejected short passwords, so this one was too long.
                CallError.InvalidPassword => LocIDs.EmailSignin_PasswordInvalid,
                CallError.AccountAlreadyLinked => LocIDs.EmailSignin_AccountAlreadyLinked,
                CallError.ServerError => LocIDs.AccountLinkWarning_Desc,
                _ => LocIDs.EmailSignin_EmailInvalid,
            });
        }
    }

    /// <summary>Creates a user name, because the server requires one. Players never see it.</summary>
    public static string GenerateUniqueUsername() => Guid.NewGuid().ToString("N")[..targetUsernameLength];
}
