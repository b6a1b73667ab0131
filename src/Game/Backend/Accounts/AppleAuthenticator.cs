/*
 * Signs in with an Apple ID or links one to the current account. Login and LinkAccount both run
 * LoginWithAppleSDK first, which leaves the identity token in a field, and then send that token to
 * the server. While Apple's sign-in is open, the UpdateAuthManager coroutine updates the manager
 * in every frame until a callback clears the authenticating flag.
 */
using System.Text;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Currently not offered to players.</summary>
public sealed class AppleAuthenticator : Authenticator, IThirdPartyAuthenticator
{
    IAppleAuthManager? appleAuthManager;
    bool authenticating;
    string? identityToken;

    public AppleAuthenticator() => InitaliseAuthManager();

    public override AuthenticationServices Service => AuthenticationServices.Apple;

    public string? UserId { get; private set; }

    protected override string SuccessLogMessage => "Login with apple successful";

    protected override async Task<PlayerSession> Login(BackendConnection connection)
    {
        // LoginUser in the base class catches this exception and returns a failed result.
        if (!await LoginWithAppleSDK())
            throw new OperationCanceledException();
        var login = await connection.CallAsync(new SignInWithApple(identityToken!));
        // RenewSession in the base class signs in again with the device id and accepts only the
        // same player. The device therefore has to be linked to this account.
        await AuthenticatorUtility.LinkIDToCurrentPlayFabAccount(connection);
        return login;
    }

    public async Task<StandardServerResult> LinkAccount()
    {
        if (!await LoginWithAppleSDK())
            return StandardServerResult.Failure(LocIDs.AccountLinkWarning_Desc);
        try
        {
            // ClientAPI is the connection of the player who is signed in now, so the Apple ID is
            // added to that account. Login works on a separate connection instead.
            await PlayFabServerAdapter.ClientAPI.CallAsync(new LinkApple(identityToken!));
            return StandardServerResult.Successful;
        }
        catch (CallFailedException error)
        {
            Log.Error($"The Apple account could not be linked: {error.Message} ({error.Code})");
            return StandardServerResult.Failure(LocIDs.SignInWarning_Desc);
        }
    }

    void InitaliseAuthManager()
    {
        Log.Info($"Apple auth init, platform supported: {IAppleAuthManager.Create is not null}");
        appleAuthManager = IAppleAuthManager.Create?.Invoke();
    }

    async Task<bool> LoginWithAppleSDK()
    {
        if (appleAuthManager is null)
        {
            Log.Info("Apple AuthManager not initalised. Trying to initalise JIT");
            // Create may have been set since the constructor ran, so a second try can succeed.
            InitaliseAuthManager();
        }
        if (appleAuthManager is null)
        {
            Log.Error("Cann't link account - apple auth manager not initialised");
            return false;
        }
        var completion = MainThread.CreateCompletionSource<bool>();
        // Must be set before the coroutine starts, because its loop ends as soon as the flag is
        // false.
        authenticating = true;
        GlobalCoroutine.StartGlobalCoroutine(UpdateAuthManager());
        appleAuthManager.LoginWithAppleId(
            onSuccess: credential =>
            {
                if (credential is AppleIDCredential appleCredential)
                    (UserId, identityToken) =
                        (appleCredential.User, Encoding.UTF8.GetString(appleCredential.IdentityToken));
                else
                    Log.Error("Login with Apple failed, credentials was unexpected type: "
                        + $"{credential?.GetType().Name ?? "NULL"}");
                // An unexpected credential also completes the task, as a failure. Otherwise the
                // await below would never end and the coroutine would keep running.
                CompleteLogin(success: credential is AppleIDCredential);
            },
            onError: () => CompleteLogin(success: false));
        return await completion.Task;

        void CompleteLogin(bool success)
        {
            authenticating = false;
            // Unlike SetResult, this does not throw if a second callback arrives.
            completion.TrySetResult(success);
        }
    }

    IEnumerator UpdateAuthManager()
    {
        while (authenticating)
        {
            appleAuthManager!.Update();
            yield return null;
        }
    }
}
