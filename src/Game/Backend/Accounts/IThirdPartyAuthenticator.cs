namespace Korvu.Server;

/// <summary>A login that can be added to the account that is signed in.</summary>
public interface IThirdPartyAuthenticator
{
    Task<StandardServerResult> LinkAccount();
}
