using Korvu.Realtime;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Server;

/// <summary>Nullable properties are null until the player is signed in.</summary>
public interface IUserAuthenticator
{
    AuthenticationServices Service { get; }

    DateTime LoginTokenExpiry { get; }

    BackendConnection? Context { get; }

    IUser? LoggedInUser { get; }

    /// <summary>The player's id on the server.</summary>
    string? PlayerEntity { get; }

    AuthenticatorStatus Status { get; }

    Task<SigninResult> LoginUser();
}
