namespace Korvu.Records.Calls;

/// <summary>Looks an account up by whichever one of the three is given.</summary>
public sealed record GetAccount(string? PlayerId = null, string? DisplayName = null, string? Email = null)
    : ICall<Account>;
