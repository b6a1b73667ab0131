namespace Korvu.Records.Calls;

/// <summary>Buys an item. The price is the one that the player saw: a different one now refuses the purchase.</summary>
/// <param name="Order">Names this purchase, so that it can be sent again when its answer is lost, and is made
/// once.</param>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price,
    string? Order = null) : ICall<Done>;
