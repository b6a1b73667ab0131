namespace Korvu.Records.Calls;

/// <summary>Allows an Apple account to sign in to the caller's account.</summary>
public sealed record LinkApple(string IdentityToken) : ICall<Done>;
