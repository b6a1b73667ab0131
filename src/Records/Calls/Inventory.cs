namespace Korvu.Records.Calls;

/// <param name="Currencies">The amount of each currency, by the currency's code.</param>
public sealed record Inventory(List<InventoryItem> Items, Dictionary<string, int> Currencies);
