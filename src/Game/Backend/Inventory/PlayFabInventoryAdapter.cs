/*
 * Reads the catalogue and the player's inventory, and carries out grants, purchases and
 * revocations. Changes run inside the DataChangeTracker, so that a simultaneous GetInventoryAsync
 * repeats its read. Each change returns the resulting inventory: ChangeInventoryAsync reads it
 * again after a plain call, while CallInventoryFunctionAsync takes it from the answer of the
 * server function.
 */
using Korvu.Records.Calls;
using Newtonsoft.Json;
using Quorvell.Server;
using InventoryReply = Korvu.Records.Calls.Inventory;

namespace Korvu.Server.PlayFab;

public sealed class PlayFabInventoryAdapter(PlayFabServerAdapter serverAdapter)
{
    /// <summary>Returns the items by their class.</summary>
    /// <param name="catalogVersion">Empty for the catalogue that belongs to this version of the game.</param>
    public async Task<Dictionary<string, List<PlayFabCatalogItem>>> GetCatalogAsync(
        string catalogVersion = "", CancellationToken cancellation = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var items = await PlayFabServerAdapter.CallAsync(new GetCatalogue(GetCatalogVersionOrDefault(catalogVersion)));
        // Task.Run keeps the main thread free, because converting all items takes longer than a frame.
        return await Task.Run(() => items.GroupBy(item => item.ItemClass)
            .ToDictionary(group => group.Key, group => group.Select(item => new PlayFabCatalogItem(item)).ToList()));
    }

    public async Task<InventoryReply> GetInventoryAsync(CancellationToken cancellation = default)
    {
        await serverAdapter.VerifyLoggedIn();
        // May send the request several times, because an answer that overlaps with a tracked
        // change is thrown away.
        return await serverAdapter.DataChangeTracker.ReadLatest(
            static () => PlayFabServerAdapter.CallAsync(new GetInventory()));
    }

    /// <summary>
    /// Returns null for the text "null" despite the return type, so CallInventoryFunctionAsync
    /// checks for it.
    /// </summary>
    public InventoryReply ParseInventory(string json) => JsonConvert.DeserializeObject<InventoryReply>(json)!;

    /// <summary>Only works on servers that allow developer functions.</summary>
    public Task<InventoryReply> GrantVirtualCurrencyAsync(string currencyCode, int amount,
        CancellationToken cancellation = default) =>
        ChangeInventoryAsync(new GrantCurrency(currencyCode, amount), cancellation);

    /// <summary>
    /// The item must have a price in the given currency when amount is 1, because the price is
    /// looked up here and sent along.
    /// </summary>
    public async Task<InventoryReply> PurchaseItemAsync(
        ICatalogItem item, string currencyCode, int amount, string catalogVersion = "",
        CancellationToken cancellation = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var actualCatalogVersion = GetCatalogVersionOrDefault(catalogVersion);
        // A single piece is bought with a direct call. Any other amount goes to the server
        // function, which receives the amount but no price.
        return amount == 1
            ? await ChangeInventoryAsync(new PurchaseItem(actualCatalogVersion, item.ItemId, currencyCode,
                (int)item.VirtualCurrencyPrices[currencyCode]), cancellation)
            : await CallInventoryFunctionAsync("Standard-PurchaseItem", new()
            {
                ["itemId"] = item.ItemId, ["currencyCode"] = currencyCode, ["amount"] = amount,
                ["catalogVersion"] = actualCatalogVersion,
            });
    }

    public Task<InventoryReply> RevokeItemAsync(IInventoryItem item, int amount,
        CancellationToken cancellation = default) =>
        RevokeItemsAsync([(item, amount)], cancellation);

    /// <summary>
    /// If the list is empty or no count is above zero, nothing is revoked and the current inventory
    /// is read. Otherwise the whole list is sent, including entries with count 0.
    /// </summary>
    public Task<InventoryReply> RevokeItemsAsync(IReadOnlyList<(IInventoryItem Item, int Count)> items,
        CancellationToken cancellation = default) =>
        items.Any(entry => entry.Count > 0)
            ? CallInventoryFunctionAsync("Standard-RevokeItems", new()
            {
                ["items"] = items.Select(entry =>
                    new { count = entry.Count, itemInstanceId = entry.Item.ItemInstanceId }).ToList(),
            })
            : GetInventoryAsync(cancellation);

    static string GetCatalogVersionOrDefault(string catalogVersion) =>
        catalogVersion.Length > 0 ? catalogVersion : PlayFabServerAdapter.PlayFabVersion.CatalogVersion;

    async Task<InventoryReply> ChangeInventoryAsync(ICall<EmptyReply> call, CancellationToken cancellation)
    {
        await serverAdapter.VerifyLoggedIn();
        // The read below must stay outside TrackChange. ReadLatest waits until all started changes
        // are completed, so inside it would wait for its own change forever.
        await serverAdapter.DataChangeTracker.TrackChange(() => PlayFabServerAdapter.CallAsync(call));
        // Cancellation is checked only after the change, which the server has then already carried
        // out; it merely skips the new read. Callers get an InvalidOperationException, not an
        // OperationCanceledException.
        return cancellation.IsCancellationRequested ? throw new InvalidOperationException("Operation canceled")
            : await GetInventoryAsync(cancellation);
    }

    async Task<InventoryReply> CallInventoryFunctionAsync(string functionName, Dictionary<string, object> arguments)
    {
        // ExecuteFunctionAsync checks the sign-in itself, so RevokeItemsAsync can come here
        // without doing so.
        var inventoryJson = await serverAdapter.DataChangeTracker.TrackChange(() =>
            serverAdapter.ServerScript.ExecuteFunctionAsync(functionName, arguments));
        try
        {
            // The JsonException sends a null result into the catch below, so that callers get the
            // same error for null as for malformed text.
            return ParseInventory(inventoryJson) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new InvalidOperationException("Invalid response from cloudscript: " + functionName);
        }
    }
}
