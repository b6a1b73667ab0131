/*
 * Contract for reading the catalogue and for reading and changing a player's inventory. Changes
 * return an IInventory, so a caller can take its new state from the result. Granting and
 * purchasing start from a catalogue item, while revoking and custom data need an item from the
 * inventory.
 */
namespace Quorvell.Server;

public interface IInventoryInterface
{
    /// <summary>
    /// Works on JSON that the caller already has, hence no task and no cancellation.
    /// </summary>
    IInventory ParseInventory(string _json);

    Task<Dictionary<string, List<ICatalogItem>>> GetCatalogAsync(string _catalogVersion, CancellationToken _cancel);

    Task<IInventory> GetInventoryAsync(CancellationToken _cancel);

    Task<IInventory> PurchaseItemAsync(
        ICatalogItem _item, string _currencyCode, int _amount, string _catalogVersion, CancellationToken _cancel);

    Task<IInventory> GrantItemAsync(ICatalogItem _item, int _amount, CancellationToken _cancel);

    Task<IInventory> RevokeItemAsync(IInventoryItem _item, int _amount, CancellationToken _cancel);

    /// <summary>
    /// Takes several items in one call, each with its own count.
    /// </summary>
    Task<IInventory> RevokeItemsAsync(IEnumerable<ItemInventoryQuantity> _items, CancellationToken _cancel);

    Task<IInventory> GrantVirtualCurrencyAsync(string _currencyCode, int _amount, CancellationToken _cancel);

    Task<IInventory> SubtractVirtualCurrencyAsync(string _currencyCode, int _amount, CancellationToken _cancel);

    Task<IInventory> SetItemCustomDataAsync(IInventoryItem _inventoryItem, string _key, string _value,
        CancellationToken _cancel);

    Task<IInventory> SetItemCustomDataAsync(IInventoryItem _inventoryItem, IEnumerable<ItemCustomData> _values,
        CancellationToken _cancel);

    Task<IInventory> DeleteItemCustomDataAsync(IInventoryItem _inventoryItem, string _key, CancellationToken _cancel);

    Task<IInventory> DeleteItemCustomDataAsync(IInventoryItem _inventoryItem, IEnumerable<string> _keys,
        CancellationToken _cancel);
}

public readonly record struct ItemCustomData(string Key, string Value);

/// <summary>
/// Count is separate from the item's own, so 2 can be revoked from a stack of 5.
/// </summary>
public readonly record struct ItemInventoryQuantity(int Count, IInventoryItem Item);

/// <summary>Currently unused.</summary>
public enum UserDataStorageType { SmallAndFast = 0, LargeAndSlow = 1 }
