namespace Korvu.Records.Calls;

/// <summary>Gives the caller money. The server refuses this unless developer functions are enabled.</summary>
public sealed record GrantCurrency(string Currency, int Amount) : ICall<Done>;
