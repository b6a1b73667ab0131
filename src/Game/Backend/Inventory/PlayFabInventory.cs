using Quorvell.Server;
using InventoryReply = Korvu.Records.Calls.Inventory;

namespace Korvu.Server.PlayFab;

/// <summary>The player's items and currencies.</summary>
public sealed class PlayFabInventory : IInventory
{
    public List<PlayFabInventoryItem> Items { get; private set; } = [];

    public Dictionary<string, int> VirtualCurrency { get; private set; } = [];

    IReadOnlyList<IInventoryItem> IInventory.Items => Items;

    IReadOnlyDictionary<string, int> IInventory.VirtualCurrency => VirtualCurrency;

    /// <summary>Replaces the items and the currencies if the server's answer contains them.</summary>
    public void SetUserInventoryData(InventoryReply? inventoryResult)
    {
        if (inventoryResult?.Items is { } items)
            Items = items.ConvertAll(item => new PlayFabInventoryItem(item));
        if (inventoryResult?.Currencies is { } currencies)
            VirtualCurrency = currencies;
    }

    /// <summary>Adds an item, or increases its count if the player already has it.</summary>
    public void AddNewItem(Korvu.Records.Calls.InventoryItem itemInstance)
    {
        if (Items.Find(item => item.ItemInstanceId == itemInstance.ItemInstanceId) is { } ownedItem)
            ownedItem.Count++;
        else
            Items.Add(new PlayFabInventoryItem(itemInstance));
    }
}
