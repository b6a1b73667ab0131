namespace Korvu.Server;

/// <summary>What Apple says of whoever signed in; the token proves it to our server.</summary>
public sealed class AppleIDCredential(string user, byte[] identityToken)
{
    public readonly string User = user;
    public readonly byte[] IdentityToken = identityToken;
}
