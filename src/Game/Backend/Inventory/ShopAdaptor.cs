/*
 * Loads the shop's catalogue once and buys items from it with Zozove. InitAdapter has to finish
 * first: it waits for the login, fills the list and the lookup by id, and only then opens the
 * store. Until then PurchaseItem returns false, and CatalogItems throws as long as no catalogue is
 * loaded. Both the purchase and the inventory refresh after it go through CallWithRetries.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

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

    /// <summary>
    /// The flags are set last, so handlers of OnCatalogueLoad still see StoreAvailable as false on
    /// the first load. A load that throws leaves the store closed, and a later call tries again.
    /// </summary>
    public async Task<bool> InitAdapter()
    {
        if (CatalogueLoaded)
            return StoreAvailable;
        await GetCatalogAsync();
        OnCatalogueLoad?.Invoke();
        return CatalogueLoaded = StoreAvailable = true;
    }

    /// <summary>
    /// Spaces around the id are ignored, and an unknown id gives null.
    /// </summary>
    public ICatalogItem? GetCatalogItem(string _itemId, bool _includeAbVariants = false) =>
        catalogItemsLookup.GetValueOrDefault(_itemId.Trim());

    public Task<bool> PurchaseItem(ICatalogItem _item) => PurchaseItem(_item.ItemId);

    /// <summary>Throws an exception if the server refuses the purchase.</summary>
    public async Task<bool> PurchaseItem(string _itemId)
    {
        if (!StoreAvailable)
            return false;
        if (!catalogItemsLookup.TryGetValue(_itemId, out var item)
            || !item.VirtualCurrencyPrices.TryGetValue(VirtualCurrencies.Zozove, out var price))
            throw new InvalidOperationException(_itemId + " is not a registered purchasable item");
        // The server sells only one item for each order, however often the call is repeated.
        var purchase = new PurchaseItem(CatalogVersion, _itemId, VirtualCurrencies.Zozove, (int)price,
            Order: Guid.NewGuid().ToString("N"));
        // The order id was made once, outside the lambda, so each attempt repeats the same order
        // instead of placing a new one.
        await CallWithRetries(() => PlayFabServerAdapter.CallAsync(purchase));
        try
        {
            await CallWithRetries(OnPurchaseSuccessful);
        }
        catch (PlayFabAPIException)
        {
            // The purchase has succeeded, even if the inventory cannot be read.
        }
        return true;
    }

    public bool CheckStoreAvailableAndShowErrorPopup() => StoreAvailable;

    /// <summary>Whether the server was unreachable or failed. The call may still have succeeded.</summary>
    internal static bool IsOutcomeUnknown(Exception error) =>
        error is PlayFabAPIException { InnerException: CallFailedException { Code: CallError.ServerError } };

    public Task OnPurchaseSuccessful() => ServerService.User.FetchInventory();

    /// <summary>The call must be safe to repeat.</summary>
    static async Task CallWithRetries(Func<Task> call)
    {
        // Only errors with an unknown outcome are retried; others reach the caller at once. With
        // MaxAttempts at 3, failures 1 and 2 are each followed by a wait of one second, and
        // failure 3 calls NoInternetHandler and is rethrown.
        for (var attempt = 1; ; attempt++)
            try
            {
                await call();
                return;
            }
            catch (PlayFabAPIException error) when (IsOutcomeUnknown(error))
            {
                if (attempt == MaxAttempts)
                {
                    NoInternetHandler.NotifyOfNoInternet();
                    throw;
                }
                await World.Current.MainThread.Delay(seconds: 1);
            }
    }

    async Task GetCatalogAsync()
    {
        while (!ServerService.Server.Authentication.IsLoggedIn)
            await World.Current.MainThread.NextFrame();
        var items = await PlayFabServerAdapter.CallAsync(new GetCatalogue(CatalogVersion));
        // Task.Run keeps the main thread free, because converting all items takes longer than a frame.
        var loadedItems =
            await Task.Run(() => items.ConvertAll<ICatalogItem>(static item => new PlayFabCatalogItem(item)));
        catalogItemsLookup.Clear();
        // Add throws on a repeated item id, and InitAdapter then fails before it opens the store.
        foreach (var item in loadedItems)
            catalogItemsLookup.Add(item.ItemId, item);
        catalogItems = loadedItems;
    }
}
