namespace Korvu.Records.Calls;

/// <summary>A player's items, and his amount of each currency by its code.</summary>
public sealed record Inventory(List<InventoryItem> Items, Dictionary<string, int> Currencies);
