/*
 * Connects the shop's calls to their handlers. GetCatalogue and GetInventory only read, while
 * PurchaseItem and GrantCurrency change the player within PlayerStore.ChangeAsync. MapShop fetches
 * the services once, and the handlers share them.
 */
using Korvu.Records.Calls;
using Korvu.Server.Players;
using Korvu.Server.Web;

namespace Korvu.Server.Economy;

public static class ShopCalls
{
    public static void MapShop(this CallRouter calls, IServiceProvider services)
    {
        var players = services.GetRequiredService<PlayerStore>();
        var shop = services.GetRequiredService<Shop>();
        var options = services.GetRequiredService<ServerOptions>();

        calls.Map<GetCatalogue, List<CatalogueItem>>((call, _) =>
            Task.FromResult(shop.GetCatalogue(call.CatalogueVersion).Values.ToList()));
        calls.Map<GetInventory, Inventory>(async (_, playerId) => (await players.ReadAsync(playerId)).Inventory);
        calls.Map<PurchaseItem, EmptyReply>((call, playerId) =>
            players.ChangeAsync(playerId, player => shop.Buy(player, call)));
        calls.Map<GrantCurrency, EmptyReply>((call, playerId) => players.ChangeAsync(playerId, player =>
        {
            // The option is checked at each call, before any change. Negative amounts are refused
            // as well, because they would turn the grant into a deduction; zero is allowed.
            if (!options.DeveloperFunctions || call.Amount < 0)
                throw new CallException(CallError.NotAllowed, "This is for developers.");
            player.Wallet.Earn(call.Currency, call.Amount);
            return new EmptyReply();
        }));
    }
}
