namespace Korvu.Records.Calls;

/// <summary>Adds to a balance of the caller. Only where developer functions are open.</summary>
public sealed record GrantCurrency(string Currency, int Amount) : ICall<Done>;
