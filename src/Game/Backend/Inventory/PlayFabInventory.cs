/*
 * Holds the player's items and currency balances. SetUserInventoryData replaces them from a server
 * reply, and code that uses IInventory sees the same collections through read-only types.
 */
using Quorvell.Server;
using InventoryReply = Korvu.Records.Calls.Inventory;

namespace Korvu.Server.PlayFab;

public sealed class PlayFabInventory : IInventory
{
    public List<PlayFabInventoryItem> Items { get; private set; } = [];

    public Dictionary<string, int> VirtualCurrency { get; private set; } = [];

    IReadOnlyList<IInventoryItem> IInventory.Items => Items;

    IReadOnlyDictionary<string, int> IInventory.VirtualCurrency => VirtualCurrency;

    /// <summary>Keeps the old items or currencies if the new ones are null.</summary>
    public void SetUserInventoryData(InventoryReply? inventoryResult)
    {
        // Builds a new list with new item objects, so references to earlier items are no longer
        // updated.
        if (inventoryResult?.Items is { } items)
            Items = items.ConvertAll(item => new PlayFabInventoryItem(item));
        // The reply's dictionary is used directly, so changing it later changes the balances too.
        if (inventoryResult?.Currencies is { } currencies)
            VirtualCurrency = currencies;
    }

    /// <summary>Currently unused.</summary>
    public void AddNewItem(Korvu.Records.Calls.InventoryItem itemInstance)
    {
        // Items are matched by instance ID, not by catalogue ID, so two instances of the same card
        // stay separate entries.
        if (Items.Find(item => item.ItemInstanceId == itemInstance.ItemInstanceId) is { } ownedItem)
            ownedItem.Count++;
        else
            Items.Add(new PlayFabInventoryItem(itemInstance));
    }
}
