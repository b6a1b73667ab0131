using Korvu.Records.Calls;
using Korvu.Server.Players;
using Korvu.Server.Web;

namespace Korvu.Server.Economy;

/// <summary>The calls about items and money.</summary>
public static class ShopCalls
{
    public static void MapShop(this WebApplication app)
    {
        var players = app.Services.GetRequiredService<PlayerStore>();
        var shop = app.Services.GetRequiredService<Shop>();
        var options = app.Services.GetRequiredService<ServerOptions>();

        app.MapCall<GetCatalogue, List<CatalogueItem>>((call, _) => Task.FromResult(shop.Catalogue(call.CatalogueVersion).Values.ToList()));
        app.MapCall<GetInventory, Inventory>(async (_, playerId) => (await players.ReadAsync(playerId)).Inventory);
        app.MapCall<PurchaseItem, Done>((call, playerId) => players.ChangeAsync(playerId, player => shop.Buy(player, call)));
        app.MapCall<GrantCurrency, Done>((call, playerId) => players.ChangeAsync(playerId, player =>
        {
            if (!options.DeveloperFunctions || call.Amount < 0)
                throw new CallException(CallError.NotAllowed, "This is for developers.");
            player.Wallet.Earn(call.Currency, call.Amount);
            return new Done();
        }));
    }
}
