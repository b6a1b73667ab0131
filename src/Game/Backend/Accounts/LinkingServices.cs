namespace Korvu.Server.PlayFab;

/// <summary>The logins that an account can have beside its device.</summary>
public enum LinkingServices
{
    /// <summary>An e-mail address and a password.</summary>
    PlayFab = 0,
    Google = 1,
    Apple = 2,
}
