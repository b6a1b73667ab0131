/*
 * Buys one or more copies of a shop item and returns the player's inventory. All copies are bought
 * in one player change, so a Refusal at the third also undoes the first two. RunAsync does not
 * catch the Refusal but passes it on to its caller.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

public sealed class PurchaseItem(PlayerStore players, Shop shop) : CloudFunction
{
    const int MaxAmount = 100;

    public override Task<string> RunAsync(string playerId, string parameter)
    {
        var request = RequestReader.Read<PurchaseRequest>(parameter);
        return players.ChangeAsync(playerId, player =>
        {
            if (request.amount is < 1 or > MaxAmount
                || !shop.GetCatalogue(request.catalogVersion).TryGetValue(request.itemId, out var item))
                throw new Refusal("The shop does not have this.");
            // If the item has no price in this currency, Buy refuses the purchase.
            var price = (int)item.Prices.GetValueOrDefault(request.currencyCode);
            // The record's name is qualified because PurchaseItem alone means this class.
            for (var i = 0; i < request.amount; i++)
                shop.Buy(player, new Records.Calls.PurchaseItem(
                    request.catalogVersion, request.itemId, request.currencyCode, price));
            return JsonConvert.SerializeObject(player.Inventory);
        });
    }

    /// <summary>
    /// Missing fields keep these defaults, so a request without an amount has 0 and is refused.
    /// </summary>
    sealed class PurchaseRequest
    {
        public string itemId { get; init; } = "";
        public string currencyCode { get; init; } = "";
        public int amount { get; init; }
        public string catalogVersion { get; init; } = "";
    }
}
