namespace Korvu.Server.PlayFab;

public enum AuthenticationServices
{
    /// <summary>Sign-in with an e-mail address and a password.</summary>
    PlayFab = 0,
    Google = 1,
    Apple = 2,

    Anonymous = 3,
}
