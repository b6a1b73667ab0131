namespace Korvu.Records.Calls;

/// <summary>Signs in to an existing account.</summary>
public sealed record SignInWithEmail(string Email, string Password) : ICall<SignedIn>;
