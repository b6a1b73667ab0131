namespace Korvu.Records.Calls;

/// <summary>A player's items, and how much he has of each currency. The keys are the currencies' codes.</summary>
public sealed record Inventory(List<InventoryItem> Items, Dictionary<string, int> Currencies);
