namespace Korvu.Records.Calls;

/// <summary>The server refuses the purchase if the price has changed.</summary>
/// <param name="Order">
/// An id that the game chooses for each purchase. If the game sends the same id twice, the server sells only one item.
/// </param>
public sealed record PurchaseItem(string CatalogueVersion, string ItemId, string Currency, int Price,
    string? Order = null) : ICall<EmptyReply>;
