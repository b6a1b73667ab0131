namespace Korvu.Records.Calls;

/// <summary>Finds an account by its id, its name or its e-mail address.</summary>
public sealed record GetAccount(string? PlayerId = null, string? DisplayName = null, string? Email = null)
    : ICall<Account>;
