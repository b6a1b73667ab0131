namespace Korvu.Records.Calls;

/// <summary>Callers set only one of the three parameters.</summary>
public sealed record GetAccount(string? PlayerId = null, string? DisplayName = null, string? Email = null)
    : ICall<Account>;
