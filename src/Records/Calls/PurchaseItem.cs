namespace Korvu.Records.Calls;

/// <summary>Buys an item. The price is the one that the player saw: a different one now refuses the purchase.</summary>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price) : ICall<Done>;
