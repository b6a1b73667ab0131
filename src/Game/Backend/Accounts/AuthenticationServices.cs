namespace Korvu.Server.PlayFab;

public enum AuthenticationServices
{
    /// <summary>Sign-in with an e-mail address and a password.</summary>
    PlayFab = 0,
    Google = 1,
    Apple = 2,

    /// <summary>Sign-in with the id of this device.</summary>
    Anonymous = 3,
}
