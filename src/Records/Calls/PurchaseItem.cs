namespace Korvu.Records.Calls;

/// <summary>Buys an item. The server refuses if the price is no longer the one that the player has seen.</summary>
/// <param name="Order">Identifies the purchase. If the answer is lost, the call can be repeated without buying the item
/// twice.</param>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price,
    string? Order = null) : ICall<Done>;
