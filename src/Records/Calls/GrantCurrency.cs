namespace Korvu.Records.Calls;

/// <summary>Gives the caller an amount of a currency. Only if the server allows developer functions.</summary>
public sealed record GrantCurrency(string Currency, int Amount) : ICall<Done>;
