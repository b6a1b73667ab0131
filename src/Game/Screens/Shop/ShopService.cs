namespace Korvu.Game.Screens.Shop;

/// <summary>Fills the shop with the server's items, and sends the player's purchases to the server.</summary>
[DependsOn(typeof(UIPanelService), typeof(ServerService))]
public sealed class ShopService : Component, IServiceStandard
{
    UIPanelService panelService = null!;
    PNL_Shop shopPanel = null!;

    /// <summary>Raised after each attempt to buy an item, with true if the attempt was successful.</summary>
    public event Action<bool, ShopItemData>? OnPurchaseItem;

    /// <summary>True if the server did not answer the last purchase. The player may or may not have paid.</summary>
    public bool IsLastPurchaseUnclear { get; private set; }

    public void InitEssentials()
    {
        panelService = Service.Get<UIPanelService>();
        shopPanel = panelService.GetPanel<PNL_Shop>();
        shopPanel.OnPurchaseItem += TryPurchaseItem;
        ServerService.OnPlayfabDataSet += InitShop;
        // Bundles expire some days after the account was created. The game does not know that date before this event.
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
                IsLastPurchaseUnclear = ShopAdaptor.IsOutcomeUnknown(error);
            }
            if (!this.IsAlive())
                return;
            if (successful)
            {
                var player = ServerService.User;
                // A purchase reloads only the inventory, not playerRestedExperience.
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
