namespace Korvu.Records.Calls;

/// <summary>Signs in to the account that an Apple account was linked to.</summary>
public sealed record SignInWithApple(string IdentityToken) : ICall<SignedIn>;
