/*
 * Contract for registering a player and signing in by e-mail, user ID or Facebook token, each of
 * which yields an IUser. Linking a Facebook account instead returns a FacebookLinkResult, which
 * tells an existing link apart from a failure.
 */
namespace Quorvell.Server;

public interface IAuthenticationInterface
{
    bool IsLoggedIn { get; }

    IUser ActiveUser { get; }

    Task<IUser> RegisterAsync(string _email, string _password, CancellationToken _cancel);

    Task<IUser> LoginAnonymous(string _userId, CancellationToken _cancel);

    Task<IUser> LoginFacebook(string _accessToken, bool _createNewAccount, CancellationToken _cancel);

    Task<FacebookLinkResult> LinkFacebookAccount(string _accessToken, CancellationToken _cancel);

    Task<IUser> LoginAsync(string _email, string _password, CancellationToken _cancel);

    Task RegisterPushNotifcations(string _deviceToken);
}

/// <summary>Currently unused.</summary>
public enum FacebookLinkResult { Failed = 0, AccountAlreadyHasFacebookLink = 1, Successful = 2 }
