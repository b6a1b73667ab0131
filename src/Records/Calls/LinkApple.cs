namespace Korvu.Records.Calls;

/// <summary>Lets the player sign in with an Apple account.</summary>
public sealed record LinkApple(string IdentityToken) : ICall<EmptyReply>;
