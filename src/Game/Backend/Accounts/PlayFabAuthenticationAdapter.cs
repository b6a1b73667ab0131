/*
 * Creates the authenticator for a chosen service, runs its sign-in and remembers it as the active
 * one. SigninWithAuthenticator keeps the running task in currentSignIn, and Signin replaces
 * activeAuthenticator and ClientAPI only after a success. The properties about the current player
 * read activeAuthenticator. LinkService uses a temporary authenticator and leaves the active one
 * in place. VerifyLoggedIn waits for a running sign-in or starts one with the device id.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

/// <summary>Signs players in, and knows who is signed in.</summary>
public sealed class PlayFabAuthenticationAdapter
{
    readonly AccountCreation accountCreation = new();
    IUserAuthenticator? activeAuthenticator;
    Task<SigninResult>? currentSignIn;

    public event Action<IUser>? OnUserSignedin;

    /// <summary>Never raised. Use <see cref="AccountCreation.OnSignedInToExistingAccount"/> instead.</summary>
    public event Action? OnSignedInToExistingAccount { add { } remove { } }

    public bool IsLoggedIn => activeAuthenticator is { Status: AuthenticatorStatus.LoggedIn };

    /// <summary>
    /// Also true for a sign-in by e-mail, because only the anonymous service is excluded.
    /// </summary>
    public bool IsLoggedInWithThirdParty => activeAuthenticator is { Service: not AuthenticationServices.Anonymous };

    /// <summary>
    /// Throws before the first successful sign-in, so check IsLoggedIn first.
    /// </summary>
    public IUser ActiveUser => activeAuthenticator?.LoggedInUser ?? throw NobodySignedIn;

    /// <summary>
    /// Anonymous is also the answer when nobody is signed in; IsLoggedIn tells the two cases apart.
    /// </summary>
    public AuthenticationServices ActiveAuthService =>
        activeAuthenticator?.Service ?? AuthenticationServices.Anonymous;

    public BackendConnection PlayFabAuthenticationContext => activeAuthenticator?.Context ?? throw NobodySignedIn;

    public string? PlayerEntity => activeAuthenticator?.PlayerEntity;

    static InvalidOperationException NobodySignedIn => new("No user is currently logged in");

    public bool ServerSupports(SignInWay way) =>
        activeAuthenticator?.Context?.Session is { } session && session.Ways.Contains(way);

    /// <summary>
    /// Each call gives a new object whose status is LoggedOut, as LoginUser requires. Values
    /// without a case of their own sign in with the device.
    /// </summary>
    public static IUserAuthenticator CreateAuthenticator(AuthenticationServices _service) => _service switch
    {
        AuthenticationServices.PlayFab => new PlayfabAuthenticator(),
        AuthenticationServices.Google => new GooglePlayAuthenticator(),
        AuthenticationServices.Apple => new AppleAuthenticator(),
        _ => new AnonymousAuthenticator(),
    };

    public static IThirdPartyAuthenticator CreateLinker(LinkingServices _service) => _service switch
    {
        LinkingServices.Google => new GooglePlayAuthenticator(),
        LinkingServices.Apple => new AppleAuthenticator(),
        _ => new PlayfabAuthenticator(),
    };

    public Task<SigninResult> HandleAutomaticSignin() => SigninWithAuthenticator(AuthenticationServices.Anonymous);

    /// <summary>If the sign-in fails, the current player stays signed in.</summary>
    public Task<SigninResult> SigninWithAuthenticator(AuthenticationServices _authenticationService,
        UserSigninDetails _signinDetails = default)
    {
        var authenticator = CreateAuthenticator(_authenticationService);
        (authenticator as PlayfabAuthenticator)?.SetSigninDetails(_signinDetails);
        // Kept so that VerifyLoggedIn can wait for this sign-in instead of starting another.
        return currentSignIn = Signin(authenticator);
    }

    async Task<SigninResult> Signin(IUserAuthenticator authenticator)
    {
        var result = await authenticator.LoginUser();
        if (!result.Success)
        {
            Log.Info("Authentication Failed.");
            return result;
        }
        Log.Info("Authentication returned successful!");
        activeAuthenticator = authenticator;
        // Set before the event is raised, so its listeners already call the server as the new
        // player. LoginUser has filled Context whenever it reports success.
        PlayFabServerAdapter.ClientAPI = authenticator.Context!;
        OnUserSignedin?.Invoke(result.User!);
        return result;
    }

    public async Task<StandardServerResult> LinkService(LinkingServices _service,
        UserSigninDetails _signinDetails = default)
    {
        // Exceptions from the linker become a failed result here, so callers need to handle only
        // one kind of failure.
        try
        {
            var linker = CreateLinker(_service);
            (linker as PlayfabAuthenticator)?.SetSigninDetails(_signinDetails);
            return await linker.LinkAccount();
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
            return StandardServerResult.Failure(LocIDs.AccountLinkWarning_Desc);
        }
    }

    /// <summary>Completes when the new player has chosen a name or signed in to an existing account.</summary>
    public async Task HandleAccountCreation()
    {
        var completion = MainThread.CreateCompletionSource();
        // Added before the panel is shown, so the event cannot be missed. accountCreation is
        // shared by all calls, so handlers of earlier calls run again; TrySetResult then does
        // nothing, where SetResult would throw.
        accountCreation.OnAccountCreated += () => completion.TrySetResult();
        accountCreation.RunAccountCreation();
        await completion.Task;
    }

    public async Task<StandardServerResult> SendRecoveryEmail(string emailAddress)
    {
        try
        {
            await PlayFabServerAdapter.ClientAPI.CallAsync(new SendRecoveryMail(emailAddress,
                AuthenticatorUtility.DeviceId));
            return StandardServerResult.Successful;
        }
        catch (CallFailedException)
        {
            return StandardServerResult.Failure(LocIDs.ServerWarning_Title);
        }
    }

    public Task RegisterPushNotifcations(string _deviceToken) =>
        PlayFabServerAdapter.CallAsync(new RegisterForPush(_deviceToken));

    /// <summary>Signs in with this device if nobody is signed in.</summary>
    public async Task VerifyLoggedIn(CancellationToken _cancellationToken = default)
    {
        if (IsLoggedIn)
            return;
        // A sign-in is already under way, so a second one would be needless. Its result is not
        // passed on: after a failure this method still returns normally, and callers can check
        // IsLoggedIn.
        if (currentSignIn is { IsCompleted: false })
        {
            await currentSignIn;
            return;
        }
        Log.Info("Authenticator is null, not signed in. Signing in anonymously.");
        await HandleAutomaticSignin();
    }
}
