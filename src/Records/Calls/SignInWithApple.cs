namespace Korvu.Records.Calls;

/// <summary>Signs in to the account that is linked to an Apple account.</summary>
public sealed record SignInWithApple(string IdentityToken) : ICall<SignedIn>;
