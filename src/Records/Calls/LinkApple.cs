namespace Korvu.Records.Calls;

/// <summary>Lets an Apple account sign in to the caller's account.</summary>
public sealed record LinkApple(string IdentityToken) : ICall<Done>;
