using Korvu.Realtime;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

/// <summary>A sign-in and its result. The connection, the user and the id are null until it succeeds.</summary>
public interface IUserAuthenticator
{
    AuthenticationServices Service { get; }

    DateTime LoginTokenExpiry { get; }

    /// <summary>The connection on which the player is signed in.</summary>
    BackendConnection? Context { get; }

    IUser? LoggedInUser { get; }

    /// <summary>The player's id on the server.</summary>
    string? PlayerEntity { get; }

    AuthenticatorStatus Status { get; }

    Task<SigninResult> LoginUser();
}
