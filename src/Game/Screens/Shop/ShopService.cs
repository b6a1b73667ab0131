namespace Korvu.Game.Screens.Shop;

/// <summary>Fills the shop with the items of the server, and sends the player's purchases.</summary>
[DependsOn(typeof(UIPanelService), typeof(ServerService))]
public sealed class ShopService : Component, IServiceStandard
{
    UIPanelService panelService = null!;
    PNL_Shop shopPanel = null!;

    /// <summary>Raised after each attempt to buy something, with whether it was successful and with the item.</summary>
    public event Action<bool, ShopItemData>? OnPurchaseItem;

    /// <summary>Whether the last attempt got no answer, so that the player may have paid.</summary>
    public bool IsLastPurchaseUnclear { get; private set; }

    public void InitEssentials()
    {
        panelService = Service.Get<UIPanelService>();
        shopPanel = panelService.GetPanel<PNL_Shop>();
        shopPanel.OnPurchaseItem += TryPurchaseItem;
        ServerService.OnPlayfabDataSet += InitShop;
        // The offers depend on the age of the account.
        ServerService.PlayerStatisticsSet += InitShop;
        InitShop();
    }

    public void InitFinal() { }

    public void InitShop()
    {
        if (ServerService.Shop.StoreAvailable)
            GenerateShopItems();
    }

    public void GenerateShopItems() => shopPanel.PopulateShopUI(ConvertCatalogueToShopItems());

    public List<ShopItemData> ConvertCatalogueToShopItems()
    {
        var items = new List<ShopItemData>();
        foreach (var entry in ServerService.Shop.CatalogItems.Where(
            static entry => entry.VirtualCurrencyPrices.Count > 0))
        {
            var item = ShopItemFactory.GenerateShopItem(entry);
            item.LoadImageAddressable();
            items.Add(item);
        }
        items.Sort();
        return items;
    }

    public void TryPurchaseItem(ShopItemData item)
    {
        Purchase().Forget();

        async Task Purchase()
        {
            var successful = IsLastPurchaseUnclear = false;
            try
            {
                successful = await ServerService.Shop.PurchaseItem(item.shopID);
            }
            catch (Exception error)
            {
                Log.Error(error.Message);
                IsLastPurchaseUnclear = ShopAdaptor.HasNoAnswer(error);
            }
            if (!this.IsAlive())
                return;
            if (successful)
            {
                // A boost starts immediately. The experience for the next match depends on this value.
                var player = ServerService.User;
                player.UserPlayerData.userCoreData.playerExperienceData.playerRestedExperience =
                    player.Inventory.VirtualCurrency.GetValueOrDefault(VirtualCurrencies.XPBoost);
                item.ItemPurchased();
            }
            OnPurchaseItem?.Invoke(successful, item);
            shopPanel.ItemPurchased(successful, item);
            Log.Info($"Purchase of item {item.shopID} was {(successful ? "successful" : "unsuccessful")}");
        }
    }

    protected override void OnDestroy()
    {
        ServerService.OnPlayfabDataSet -= InitShop;
        ServerService.PlayerStatisticsSet -= InitShop;
    }
}
