namespace Korvu.Records.Calls;

/// <summary>Buys an item. The server refuses if the price has changed.</summary>
/// <param name="Order">Identifies the purchase. If the game sends it twice, the server sells only one item.</param>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price,
    string? Order = null) : ICall<Done>;
