namespace Korvu.Server.PlayFab;

/// <summary>The ways to sign in.</summary>
public enum AuthenticationServices
{
    /// <summary>With an e-mail address and a password.</summary>
    PlayFab = 0,
    Google = 1,
    Apple = 2,

    /// <summary>With the id of this device.</summary>
    Anonymous = 3,
}
