using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>What the shop offers for Zozove, and buying it.</summary>
public sealed class ShopAdaptor
{
    const string CatalogVersion = "Shop";
    const int Attempts = 3;

    readonly Dictionary<string, ICatalogItem> catalogItemsLookup = [];
    IReadOnlyList<ICatalogItem>? catalogItems;

    public event Action? OnCatalogueLoad;

    public bool StoreAvailable { get; private set; }

    public bool CatalogueLoaded { get; private set; }

    public IReadOnlyList<ICatalogItem> CatalogItems =>
        catalogItems ?? throw new InvalidOperationException("Server manager instance has not been initialised");

    /// <summary>Loads the catalogue, once.</summary>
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
    /// Fails where the server refuses; the player's inventory is read anew when he has bought something.
    /// </summary>
    public async Task<bool> PurchaseItem(string _itemId)
    {
        if (!StoreAvailable)
            return false;
        if (!catalogItemsLookup.TryGetValue(_itemId, out var item)
            || !item.VirtualCurrencyPrices.TryGetValue(VirtualCurrencies.Zozove, out var price))
            throw new InvalidOperationException(_itemId + " is not a registered purchasable item");
        var order = new PurchaseItem(CatalogVersion, _itemId, VirtualCurrencies.Zozove, (int)price,
            Guid.NewGuid().ToString("N"));
        await Insist(() => PlayFabServerAdapter.CallAsync(order));
        try
        {
            await Insist(OnPurchaseSuccessful);
        }
        catch (PlayFabAPIException)
        {
            // It is bought all the same. What the player has is read when the connection is back.
        }
        return true;
    }

    public bool CheckStoreAvailableAndShowErrorPopup() => StoreAvailable;

    /// <summary>Whether a call ended without an answer, so that nobody knows what came of it.</summary>
    internal static bool HasNoAnswer(Exception error) =>
        error is PlayFabAPIException { InnerException: CallFailedException { Code: CallError.ServerError } };

    public Task OnPurchaseSuccessful() => ServerService.User.FetchInventory();

    /// <summary>Asks again while there is no clear answer: the player has paid, or he has not.</summary>
    static async Task Insist(Func<Task> call)
    {
        for (var attempt = 1; ; attempt++)
            try
            {
                await call();
                return;
            }
            catch (PlayFabAPIException error) when (HasNoAnswer(error))
            {
                if (attempt == Attempts)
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
        // Elsewhere: there are too many for one frame.
        var loaded = await Task.Run(() => items.ConvertAll<ICatalogItem>(static item => new PlayFabCatalogItem(item)));
        // A load that failed half-way is tried again.
        catalogItemsLookup.Clear();
        foreach (var item in loaded)
            catalogItemsLookup.Add(item.ItemId, item);
        catalogItems = loaded;
    }
}
