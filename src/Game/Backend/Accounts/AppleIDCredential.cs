/*
 * Carries Apple's user id and the token that AppleAuthenticator decodes as UTF-8.
 */
namespace Korvu.Server;

public sealed class AppleIDCredential(string user, byte[] identityToken)
{
    public readonly string User = user;
    public readonly byte[] IdentityToken = identityToken;
}
