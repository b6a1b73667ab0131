namespace Korvu.Records.Calls;

/// <summary>Asks for the account with one of these values.</summary>
public sealed record GetAccount(string? PlayerId = null, string? DisplayName = null, string? Email = null)
    : ICall<Account>;
