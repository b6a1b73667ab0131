namespace Korvu.Server;

/// <summary>Apple's answer to a sign-in. The token identifies the player to the game's server.</summary>
public sealed class AppleIDCredential(string user, byte[] identityToken)
{
    public readonly string User = user;
    public readonly byte[] IdentityToken = identityToken;
}
