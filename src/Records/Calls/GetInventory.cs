namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's items and currencies.</summary>
public sealed record GetInventory : ICall<Inventory>;
