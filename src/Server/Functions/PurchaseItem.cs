using Korvu.Server.Economy;
using Korvu.Server.Players;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Buys one or more copies of an item, and returns all items and money of the player.</summary>
public sealed class PurchaseItem(PlayerStore players, Shop shop) : CloudFunction
{
    const int MaxAmount = 100;

    public override Task<string> RunAsync(string playerId, string parameter)
    {
        var order = Request.Read<Order>(parameter);
        return players.ChangeAsync(playerId, player =>
        {
            if (order.amount is < 1 or > MaxAmount
                || !shop.FindCatalogue(order.catalogVersion).TryGetValue(order.itemId, out var item))
                throw new Refusal("The shop does not have this.");
            var price = (int)item.Prices.GetValueOrDefault(order.currencyCode);
            for (var i = 0; i < order.amount; i++)
                shop.Buy(player,
                    new Records.Calls.PurchaseItem(order.catalogVersion, order.itemId, order.currencyCode, price));
            return JsonConvert.SerializeObject(player.Inventory);
        });
    }

    sealed class Order
    {
        public string itemId { get; init; } = "";
        public string currencyCode { get; init; } = "";
        public int amount { get; init; }
        public string catalogVersion { get; init; } = "";
    }
}
