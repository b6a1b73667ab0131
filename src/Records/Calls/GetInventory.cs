namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's items and balances.</summary>
public sealed record GetInventory : ICall<Inventory>;
