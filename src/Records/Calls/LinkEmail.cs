namespace Korvu.Records.Calls;

/// <summary>Adds a login by e-mail to the caller's account. The user name must be unique.</summary>
public sealed record LinkEmail(string Email, string Password, string UserName) : ICall<EmptyReply>;
