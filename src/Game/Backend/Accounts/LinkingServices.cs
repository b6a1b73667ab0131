namespace Korvu.Server.PlayFab;

/// <summary>The ways to sign in that can be added to an account.</summary>
public enum LinkingServices
{
    PlayFab = 0,
    Google = 1,
    Apple = 2,
}
