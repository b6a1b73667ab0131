using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>The catalogue of the shop, and purchases with the currency Zozove.</summary>
public sealed class ShopAdaptor
{
    const string CatalogVersion = "Shop";
    const int MaxAttempts = 3;

    readonly Dictionary<string, ICatalogItem> catalogItemsLookup = [];
    IReadOnlyList<ICatalogItem>? catalogItems;

    public event Action? OnCatalogueLoad;

    public bool StoreAvailable { get; private set; }

    public bool CatalogueLoaded { get; private set; }

    public IReadOnlyList<ICatalogItem> CatalogItems =>
        catalogItems ?? throw new InvalidOperationException("Server manager instance has not been initialised");

    /// <summary>Loads the catalogue if it has not been loaded yet.</summary>
    public async Task<bool> InitAdapter()
    {
        if (CatalogueLoaded)
            return StoreAvailable;
        await GetCatalogAsync();
        OnCatalogueLoad?.Invoke();
        return CatalogueLoaded = StoreAvailable = true;
    }

    public ICatalogItem? GetCatalogItem(string _itemId, bool _includeAbVariants = false) =>
        catalogItemsLookup.GetValueOrDefault(_itemId.Trim());

    public Task<bool> PurchaseItem(ICatalogItem _item) => PurchaseItem(_item.ItemId);

    /// <summary>
    /// Buys an item and reads the player's inventory again. Throws an exception if the server refuses.
    /// </summary>
    public async Task<bool> PurchaseItem(string _itemId)
    {
        if (!StoreAvailable)
            return false;
        if (!catalogItemsLookup.TryGetValue(_itemId, out var item)
            || !item.VirtualCurrencyPrices.TryGetValue(VirtualCurrencies.Zozove, out var price))
            throw new InvalidOperationException(_itemId + " is not a registered purchasable item");
        var purchase = new PurchaseItem(CatalogVersion, _itemId, VirtualCurrencies.Zozove, (int)price,
            Guid.NewGuid().ToString("N"));
        await RepeatUntilAnswered(() => PlayFabServerAdapter.CallAsync(purchase));
        try
        {
            await RepeatUntilAnswered(OnPurchaseSuccessful);
        }
        catch (PlayFabAPIException)
        {
            // The purchase itself has succeeded. The inventory is read again when the connection is back.
        }
        return true;
    }

    public bool CheckStoreAvailableAndShowErrorPopup() => StoreAvailable;

    /// <summary>Whether the error means that the server has not answered. The call may still have succeeded.</summary>
    internal static bool MeansNoAnswer(Exception error) =>
        error is PlayFabAPIException { InnerException: CallFailedException { Code: CallError.ServerError } };

    public Task OnPurchaseSuccessful() => ServerService.User.FetchInventory();

    /// <summary>Repeats a call if there is no answer, because the player must know whether he has paid.</summary>
    static async Task RepeatUntilAnswered(Func<Task> call)
    {
        for (var attempt = 1; ; attempt++)
            try
            {
                await call();
                return;
            }
            catch (PlayFabAPIException error) when (MeansNoAnswer(error))
            {
                if (attempt == MaxAttempts)
                {
                    NoInternetHandler.NotifyOfNoInternet();
                    throw;
                }
                await World.Current.MainThread.Delay(1);
            }
    }

    async Task GetCatalogAsync()
    {
        while (!ServerService.Server.Authentication.IsLoggedIn)
            await World.Current.MainThread.NextFrame();
        var items = await PlayFabServerAdapter.CallAsync(new GetCatalogue(CatalogVersion));
        // Converting all items takes longer than a frame.
        var loadedItems =
            await Task.Run(() => items.ConvertAll<ICatalogItem>(static item => new PlayFabCatalogItem(item)));
        catalogItemsLookup.Clear();
        foreach (var item in loadedItems)
            catalogItemsLookup.Add(item.ItemId, item);
        catalogItems = loadedItems;
    }
}
