namespace Korvu.Records.Calls;

/// <summary>Adds an e-mail address, a password and a unique user name to the caller's account.</summary>
public sealed record LinkEmail(string Email, string Password, string UserName) : ICall<Done>;
