namespace Korvu.Server;

/// <summary>A way to sign in that can be added to the current account.</summary>
public interface IThirdPartyAuthenticator
{
    Task<StandardServerResult> LinkAccount();
}
