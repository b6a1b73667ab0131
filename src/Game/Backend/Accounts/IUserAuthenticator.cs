using Korvu.Realtime;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

/// <summary>
/// One attempt to sign in, and afterwards who is signed in by it. What it has not reached yet is null.
/// </summary>
public interface IUserAuthenticator
{
    AuthenticationServices Service { get; }

    DateTime LoginTokenExpiry { get; }

    /// <summary>The line to the server on which the player is signed in.</summary>
    BackendConnection? Context { get; }

    IUser? LoggedInUser { get; }

    /// <summary>The player's id on the server.</summary>
    string? PlayerEntity { get; }

    AuthenticatorStatus Status { get; }

    Task<SigninResult> LoginUser();
}
