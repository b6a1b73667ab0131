namespace Korvu.Records.Calls;

/// <summary>The server refuses the purchase if the price has changed.</summary>
/// <param name="Order">If the game sends the same order twice, the server sells only one item.</param>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price,
    string? Order = null) : ICall<Done>;
