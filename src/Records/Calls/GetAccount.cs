namespace Korvu.Records.Calls;

/// <summary>Finds an account by its id, name or e-mail address. Callers set only one of the three.</summary>
public sealed record GetAccount(string? PlayerId = null, string? DisplayName = null, string? Email = null)
    : ICall<Account>;
